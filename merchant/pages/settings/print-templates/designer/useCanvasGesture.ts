import { type PointerEvent, useRef } from 'react';
import { draggedBoxes, type Gesture, RESIZE_HANDLES, startGesture } from './gesture';
import { useDesignEditor } from './useDesign';

/** Smaller movements count as a click. */
const STILL_PX = 3;

interface Press extends Gesture {
  pointerId: number;
  /** Position on the page, as the page may be scrolled meanwhile. */
  x: number;
  y: number;
  isDragging: boolean;
}

/** Selects, moves and resizes elements on the page by pointer. */
export function useCanvasGesture(scale: number) {
  const { store, select, putDown } = useDesignEditor();
  const press = useRef<Press>(null);

  function onPointerDown(event: PointerEvent<HTMLElement>) {
    if (event.button !== 0 || press.current) return;
    const target = event.target as HTMLElement;
    // Applies typed values to the previous selection first.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
    const { layout, selection } = store.getState();
    const pulled = target.closest<HTMLElement>('[data-handle]')?.dataset;
    const id = pulled ? pulled.of : target.closest<HTMLElement>('[data-element]')?.dataset.element;
    const element = layout.elements.find((one) => one.id === id);
    if (!element || element.locked) return;

    if (event.shiftKey && !pulled) {
      const others = selection.filter((one) => one !== element.id);
      select(others.length < selection.length ? others : [...selection, element.id]);
      return;
    }
    if (!selection.includes(element.id)) select([element.id]);
    const handle = RESIZE_HANDLES.find(({ key }) => key === pulled?.handle);
    const page = event.currentTarget;
    press.current = {
      ...startGesture(layout, selection, element.id, handle),
      ...placeOf(event),
      pointerId: event.pointerId,
      isDragging: false,
    };
    store.setState({ held: { boxes: new Map(), isResized: false } });
    page.style.cursor = getComputedStyle(target).cursor;
    page.setPointerCapture(event.pointerId);
  }

  function onPointerMove(event: PointerEvent<HTMLElement>) {
    const held = press.current;
    if (held?.pointerId !== event.pointerId) return;
    const { x, y } = placeOf(event);
    const [right, down] = [x - held.x, y - held.y];
    if (!held.isDragging && Math.hypot(right, down) < STILL_PX) return;
    const { layout, held: shown } = store.getState();
    // Escape has cancelled the drag.
    if (!shown) return;
    held.isDragging = true;
    const boxes = draggedBoxes(held, layout.page, right / scale, down / scale);
    store.setState({ held: { boxes, isResized: held.handle !== undefined } });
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

function placeOf({ clientX, clientY, currentTarget }: PointerEvent<HTMLElement>) {
  const { left, top } = currentTarget.getBoundingClientRect();
  return { x: clientX - left, y: clientY - top };
}
