import { useResizeObserver } from '@mantine/hooks';
import { useMemo } from 'react';
import type { PrintLayout } from '../../../../api/print/printLayout';
import { layoutPages } from '../../../../shared/print/engine/paginateLayout';
import { MM_PER_PX, orientedPageSize } from '../../../../shared/print/engine/paper';
import { SAMPLE_PREVIEW_CONTEXT } from '../../../../shared/print/engine/sampleOrder';
import { LayoutPage } from '../../../../shared/print/LayoutPage';
import classes from './templates.module.css';

const HEIGHT = 240;

/** The width in pixels that keeps the page's proportions. */
export function galleryPreviewWidth({ page }: PrintLayout, height = HEIGHT): number {
  const { wMm, hMm } = orientedPageSize(page);
  return hMm > 0 ? (wMm / hMm) * height : 0;
}

/** The first page of a design with the sample order, scaled to its frame. */
export function LayoutPreview({ layout, heightPx = HEIGHT }: { layout: PrintLayout; heightPx?: number }) {
  const [frame, { width, height }] = useResizeObserver<HTMLDivElement>();
  const first = useMemo(() => layoutPages(layout, SAMPLE_PREVIEW_CONTEXT)[0], [layout]);
  const { wMm, hMm } = orientedPageSize(layout.page);
  const scale = wMm > 0 && hMm > 0 ? Math.min(width / wMm, height / hMm) * MM_PER_PX : 0;
  return (
    <div className={classes.preview} style={{ height: heightPx }} aria-hidden="true">
      <div ref={frame} className={classes.previewFrame} style={{ aspectRatio: `${wMm} / ${hMm}` }}>
        <div className={classes.previewPage} style={{ transform: `scale(${scale})` }}>
          {first && <LayoutPage {...first} preview />}
        </div>
      </div>
    </div>
  );
}
