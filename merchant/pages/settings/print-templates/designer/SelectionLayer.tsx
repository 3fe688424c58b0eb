import { Fragment } from 'react';
import type { PrintElement } from '../../../../api/print/printLayout';
import { boxOf } from '../../../../shared/print/engine/geometry';
import { orientedPageSize } from '../../../../shared/print/engine/paper';
import classes from './canvas.module.css';
import { RESIZE_HANDLES } from './gesture';
import { useDesign } from './useDesign';

/** Space that the tag needs below an element. */
const TAG_HEIGHT_PX = 36;
/** Shorter sides only have handles at their corners, so that there is enough space to grab the element itself. */
const SHORTEST_SIDE_PX = 16;

/** Outlines and handles of the selection, above all elements, whose own stacking order stays the same. */
export function SelectionLayer({ scale }: { scale: number }) {
  const { elements, page } = useDesign(({ layout }) => layout);
  const selection = useDesign((editing) => editing.selection);
  const dragged = useDesign((editing) => editing.dragged);
  const pageHeight = orientedPageSize(page).hMm * scale;
  return selection.map((id, index) => {
    const element = elements.find((one) => one.id === id);
    if (!element) return null;
    const box = dragged?.boxes.get(id) ?? boxOf(element);
    const isPrimary = index === selection.length - 1;
    const [left, top, width, height] = [box.xMm, box.yMm, box.wMm, box.hMm].map((mm) => mm * scale) as Sides;
    const isNearEnd = top + height + TAG_HEIGHT_PX > pageHeight;
    return (
      <Fragment key={id}>
        <div
          className={classes.outline}
          data-primary={isPrimary || undefined}
          style={{
            left,
            top,
            width,
            height,
            transform: element.rotationDeg ? `rotate(${element.rotationDeg}deg)` : undefined,
          }}
        >
          {isPrimary && !element.locked && <Handles element={element} width={width} height={height} />}
        </div>
        {isPrimary && dragged?.boxes.has(id) && (
          <span
            className={classes.tag}
            data-above={isNearEnd || undefined}
            style={{ left: left + width / 2, top: isNearEnd ? top : top + height }}
          >
            {dragged.isResized
              ? `${roundMm(box.wMm)} × ${roundMm(box.hMm)} mm`
              : `${roundMm(box.xMm)}, ${roundMm(box.yMm)} mm`}
          </span>
        )}
      </Fragment>
    );
  });
}

type Sides = [left: number, top: number, width: number, height: number];

const roundMm = (mm: number) => Number(mm.toFixed(1));

function Handles({ element, width, height }: { element: PrintElement; width: number; height: number }) {
  return RESIZE_HANDLES.filter(
    ({ dx, dy }) => (dx !== 0 || height >= SHORTEST_SIDE_PX) && (dy !== 0 || width >= SHORTEST_SIDE_PX),
  ).map(({ key, dx, dy }) => (
    <span
      key={key}
      data-handle={key}
      data-of={element.id}
      className={classes.handle}
      style={{ left: `${(dx + 1) * 50}%`, top: `${(dy + 1) * 50}%` }}
    />
  ));
}
