import { type ComponentProps, memo } from 'react';
import type { PrintElement } from '../../../../api/print/printLayout';
import type { PrintContext } from '../../../../shared/print/engine/fields';
import { useFittedTexts } from '../../../../shared/print/fitTexts';
import { LayoutElement } from '../../../../shared/print/LayoutElement';
import { elementBox } from '../../../../shared/print/LayoutPage';
import classes from './canvas.module.css';
import { useDesign } from './useDesign';

/** Drawn anew only when something of it has changed. */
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

/** While something is dragged only its own frame is drawn anew, and its content when it is resized. */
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
