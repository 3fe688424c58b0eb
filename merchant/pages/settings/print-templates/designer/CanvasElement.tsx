import { type ComponentProps, memo } from 'react';
import type { PrintElement } from '../../../../api/print/printLayout';
import type { PrintContext } from '../../../../shared/print/engine/fields';
import { useFittedTexts } from '../../../../shared/print/fitTexts';
import { LayoutElement } from '../../../../shared/print/LayoutElement';
import { elementBox } from '../../../../shared/print/LayoutPage';
import classes from './canvas.module.css';
import { useDesign } from './useDesign';

/** Memoized, so that it only re-renders when the element itself changes. */
const Content = memo(function Content(drawn: ComponentProps<typeof LayoutElement>) {
  const place = useFittedTexts(drawn);
  return (
    <div ref={place} style={{ display: 'contents' }}>
      <LayoutElement {...drawn} />
    </div>
  );
});

interface CanvasElementProps {
  element: PrintElement;
  context: PrintContext;
}

/** While dragging, only the frame of the dragged element re-renders, and when resizing, its content, too. */
export const CanvasElement = memo(function CanvasElement({ element, context }: CanvasElementProps) {
  const held = useDesign((editing) => editing.held?.boxes.get(element.id));
  const isResized = useDesign((editing) => held !== undefined && editing.held?.isResized === true);
  const placed = held ? { ...element, ...held } : element;
  return (
    <div
      data-element={element.id}
      data-locked={element.locked || undefined}
      data-hidden={element.hidden || undefined}
      className={classes.element}
      style={elementBox(placed)}
    >
      <Content element={isResized ? placed : element} context={context} preview />
    </div>
  );
});
