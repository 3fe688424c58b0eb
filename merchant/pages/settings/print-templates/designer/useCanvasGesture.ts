import { type PointerEvent, useRef } from 'react';
import { draggedBoxes, type Gesture, RESIZE_HANDLES, startGesture } from './gesture';
import { useDesignEditor } from './useDesign';

/** Smaller movements count as a click. */
const CLICK_TOLERANCE_PX = 3;

interface PressedElement extends Gesture {
  pointerId: number;
  /** Position on the page, as the page may be scrolled meanwhile. */
  x: number;
  y: number;
  isDragging: boolean;
}

/** Selects, moves and resizes elements on the page by pointer. */
export function useCanvasGesture(scale: number) {
  const { store, select, putDown } = useDesignEditor();
  const press = useRef<PressedElement>(null);

  function onPointerDown(event: PointerEvent<HTMLElement>) {
    if (event.button !== 0 || press.current) return;
    const target = event.target as HTMLElement;
    // Applies typed values to the previous selection first.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
    const { layout, selection } = store.getState();
    const handleData = target.closest<HTMLElement>('[data-handle]')?.dataset;
    const id = handleData ? handleData.of : target.closest<HTMLElement>('[data-element]')?.dataset.element;
    const element = layout.elements.find((one) => one.id === id);
    if (!element || element.locked) return;

    if (event.shiftKey && !handleData) {
      const others = selection.filter((one) => one !== element.id);
      select(others.length < selection.length ? others : [...selection, element.id]);
      return;
    }
    if (!selection.includes(element.id)) select([element.id]);
    const handle = RESIZE_HANDLES.find(({ key }) => key === handleData?.handle);
    const page = event.currentTarget;
    press.current = {
      ...startGesture(layout, selection, element.id, handle),
      ...pointerPosition(event),
      pointerId: event.pointerId,
      isDragging: false,
    };
    store.setState({ dragged: { boxes: new Map(), isResized: false } });
    page.style.cursor = getComputedStyle(target).cursor;
    page.setPointerCapture(event.pointerId);
  }

  function onPointerMove(event: PointerEvent<HTMLElement>) {
    const pressed = press.current;
    if (pressed?.pointerId !== event.pointerId) return;
    const { x, y } = pointerPosition(event);
    const [right, down] = [x - pressed.x, y - pressed.y];
    if (!pressed.isDragging && Math.hypot(right, down) < CLICK_TOLERANCE_PX) return;
    const { layout, dragged } = store.getState();
    // Escape has cancelled the drag.
    if (!dragged) return;
    pressed.isDragging = true;
    const boxes = draggedBoxes(pressed, layout.page, right / scale, down / scale);
    store.setState({ dragged: { boxes, isResized: pressed.handle !== undefined } });
  }

  /** Also called if the system cancels the pointer. */
  function onLostPointerCapture(event: PointerEvent<HTMLElement>) {
    if (press.current?.pointerId !== event.pointerId) return;
    press.current = null;
    event.currentTarget.style.cursor = '';
    putDown();
  }

  return { onPointerDown, onPointerMove, onLostPointerCapture };
}

function pointerPosition({ clientX, clientY, currentTarget }: PointerEvent<HTMLElement>) {
  const { left, top } = currentTarget.getBoundingClientRect();
  return { x: clientX - left, y: clientY - top };
}
