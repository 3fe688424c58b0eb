import type { CSSProperties } from 'react';
import type { PrintElement, PrintLayout, PrintWatermark } from '../../api/print/printLayout';
import { resolveMediaUrl } from '../../frame/client';
import { isElementVisible } from './engine/conditions';
import type { PrintContext } from './engine/fields';
import { boxOf, printableArea, shrinkToFit } from './engine/geometry';
import { orientedPageSize } from './engine/paper';
import { fontFamilyWithFallbacks } from './engine/texts';
import { LayoutElement } from './LayoutElement';
import { PrintPicture } from './PrintPicture';
import classes from './print.module.css';

interface LayoutPageProps {
  layout: PrintLayout;
  context: PrintContext;
  preview?: boolean;
}

/** One page of a design in its real size. */
export function LayoutPage({ layout, context, preview }: LayoutPageProps) {
  const { page, elements } = layout;
  const { wMm, hMm } = orientedPageSize(page);
  const area = printableArea(page);
  const scale = shrinkToFit(layout);
  return (
    <div
      data-designer-page=""
      className={classes.paper}
      style={{
        position: 'relative',
        width: `${wMm}mm`,
        height: `${hMm}mm`,
        overflow: 'hidden',
        background: page.backgroundColor || '#fff',
      }}
    >
      <div
        style={{
          position: 'absolute',
          inset: 0,
          ...(scale < 1 && {
            transform: `scale(${scale})`,
            transformOrigin: `${area.xMm}mm ${area.yMm}mm`,
          }),
        }}
      >
        {page.watermark && <Watermark {...page.watermark} pageWidthMm={wMm} />}
        {[...elements]
          .sort((one, other) => one.z - other.z)
          .filter((element) => isElementVisible(element, context))
          .map((element) => (
            <div key={element.id} style={elementBox(element)}>
              <LayoutElement element={element} context={context} preview={preview} />
            </div>
          ))}
      </div>
    </div>
  );
}

/** The position and size of an element, rotated about its centre. */
export function elementBox(element: PrintElement): CSSProperties {
  const { xMm, yMm, wMm, hMm } = boxOf(element);
  return {
    position: 'absolute',
    left: `${xMm}mm`,
    top: `${yMm}mm`,
    width: `${wMm}mm`,
    height: `${hMm}mm`,
    transform: element.rotationDeg ? `rotate(${element.rotationDeg}deg)` : undefined,
  };
}

function Watermark({
  text,
  src,
  opacityPct = 12,
  rotationDeg = -35,
  fontSizePt = 48,
  pageWidthMm,
}: PrintWatermark & { pageWidthMm: number }) {
  if (!src && !text) return null;
  return (
    <div
      style={{
        position: 'absolute',
        top: '50%',
        left: '50%',
        transform: `translate(-50%, -50%) rotate(${rotationDeg}deg)`,
        opacity: opacityPct / 100,
        color: '#000',
        fontFamily: fontFamilyWithFallbacks(),
        fontSize: `${fontSizePt}pt`,
        fontWeight: 700,
        whiteSpace: 'nowrap',
      }}
    >
      {src ? (
        <PrintPicture
          src={resolveMediaUrl(src) ?? src}
          style={{ display: 'block', width: `${0.6 * pageWidthMm}mm` }}
        />
      ) : (
        text
      )}
    </div>
  );
}
