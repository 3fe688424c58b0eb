import { type CSSProperties, useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import type { PrintContext } from '../../../../shared/print/engine/fields';
import { printableArea } from '../../../../shared/print/engine/geometry';
import { MM_PER_PX, orientedPageSize } from '../../../../shared/print/engine/paper';
import { CanvasElement } from './CanvasElement';
import classes from './canvas.module.css';
import { SelectionLayer } from './SelectionLayer';
import { useCanvasGesture } from './useCanvasGesture';
import { useDesign, useDesignEditor } from './useDesign';

interface CanvasProps {
  context: PrintContext;
  zoom: number;
}

/** The editable page, on which elements can be selected, moved and resized. */
export function Canvas({ context, zoom }: CanvasProps) {
  const { t } = useTranslation();
  const { select } = useDesignEditor();
  const { page, elements } = useDesign(({ layout }) => layout);
  const scale = zoom / MM_PER_PX;
  const gesture = useCanvasGesture(scale);
  const { wMm, hMm } = orientedPageSize(page);
  const area = printableArea(page);
  // Elements with the same `z` keep their order.
  const stack = useMemo(() => [...elements].sort((one, other) => one.z - other.z), [elements]);
  const step = page.snapToGrid ? page.gridMm * scale : 0;
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: Escape and the layers do the same for the keyboard
    <section
      className={classes.desk}
      aria-label={t('settings.designer.preview')}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: makes the canvas scrollable and usable by keyboard
      tabIndex={0}
      onClick={(event) => {
        if (!(event.target as Element).closest('[data-page]')) select([]);
      }}
    >
      <div
        data-page=""
        className={classes.page}
        style={{ width: wMm * scale, height: hMm * scale, background: page.backgroundColor || '#fff' }}
        {...gesture}
      >
        {/* Closer lines would make the whole page look grey. */}
        {step > 2 && (
          <div
            className={classes.grid}
            style={{ '--step': `${step}px` } as CSSProperties}
            aria-hidden="true"
          />
        )}
        <div
          className={classes.paper}
          style={{ width: `${wMm}mm`, height: `${hMm}mm`, transform: `scale(${zoom})` }}
        >
          {stack.map((element) => (
            <CanvasElement key={element.id} element={element} context={context} />
          ))}
        </div>
        <div
          className={classes.guide}
          aria-hidden="true"
          style={{
            left: area.xMm * scale,
            top: area.yMm * scale,
            width: area.wMm * scale,
            height: area.hMm * scale,
          }}
        />
        <SelectionLayer scale={scale} />
      </div>
    </section>
  );
}
