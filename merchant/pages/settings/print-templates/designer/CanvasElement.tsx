import { type ComponentProps, memo } from 'react';
import type { PrintElement } from '../../../../api/print/printLayout';
import type { PrintContext } from '../../../../shared/print/engine/fields';
import { useFittedTexts } from '../../../../shared/print/fitTexts';
import { LayoutElement } from '../../../../shared/print/LayoutElement';
import { elementBox } from '../../../../shared/print/LayoutPage';
import classes from './canvas.module.css';
import { useDesign } from './useDesign';

/** Memoized, so that it only re-renders when the element itself changes. */
const Content = memo(function Content(elementProps: ComponentProps<typeof LayoutElement>) {
  const textsRef = useFittedTexts(elementProps);
  return (
    <div ref={textsRef} style={{ display: 'contents' }}>
      <LayoutElement {...elementProps} />
    </div>
  );
});

interface CanvasElementProps {
  element: PrintElement;
  context: PrintContext;
}

/** While dragging, only the frame of the dragged element re-renders, and when resizing, its content, too. */
export const CanvasElement = memo(function CanvasElement({ element, context }: CanvasElementProps) {
  const draggedBox = useDesign((editing) => editing.dragged?.boxes.get(element.id));
  const isResized = useDesign((editing) => draggedBox !== undefined && editing.dragged?.isResized === true);
  const placed = draggedBox ? { ...element, ...draggedBox } : element;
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
