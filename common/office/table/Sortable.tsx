import {
  type CollisionDetection,
  closestCenter,
  DndContext,
  type DragEndEvent,
  KeyboardSensor,
  type Modifier,
  MouseSensor,
  TouchSensor,
  type UniqueIdentifier,
  useSensor,
  useSensors,
} from '@dnd-kit/core';
import {
  rectSortingStrategy,
  SortableContext,
  type SortingStrategy,
  sortableKeyboardCoordinates,
  useSortable,
} from '@dnd-kit/sortable';
import type { CSSProperties, KeyboardEvent, ReactNode } from 'react';
import { useLocalize } from '../words';
import { moveItem } from './moveItem';

interface SortableProps {
  ids: readonly string[];
  /** Called with the new order when an item was dropped. */
  onReorder: (ids: string[]) => void;
  direction: 'horizontal' | 'vertical' | 'grid';
  /** Distance in pixels after which a mouse press becomes a drag. */
  distance?: number;
  children: ReactNode;
}

/**
 * Items that can be reordered by mouse, touch or keyboard: Space picks up and drops, arrows move, Escape cancels. Each
 * item inside takes its properties from `useSortableItem`.
 */
export function Sortable({ ids, onReorder, direction, distance, children }: SortableProps) {
  const localize = useLocalize();
  const sensors = useDragSensors(distance);
  const placeOf = ({ id }: { id: UniqueIdentifier }) =>
    localize('place', { place: ids.indexOf(String(id)) + 1, count: ids.length });

  function drop({ active, over }: DragEndEvent) {
    if (!over || over.id === active.id) return;
    onReorder(moveItem(ids, ids.indexOf(String(active.id)), ids.indexOf(String(over.id))));
  }

  return (
    <DndContext
      sensors={sensors}
      collisionDetection={closestWhileNear}
      modifiers={[AXES[direction].modifier]}
      onDragEnd={drop}
      // The library's own announcements name ids, in English.
      accessibility={{
        screenReaderInstructions: { draggable: localize('dragHelp') },
        announcements: {
          onDragStart: ({ active }) => placeOf(active),
          onDragOver: ({ active, over }) => placeOf(over ?? active),
          onDragEnd: ({ active, over }) => placeOf(over ?? active),
          onDragCancel: ({ active }) => placeOf(active),
        },
      }}
    >
      <SortableContext items={[...ids]} strategy={AXES[direction].strategy}>
        {children}
      </SortableContext>
    </DndContext>
  );
}

/** Sensors for mouse, touch and keyboard, also for pages that drag between several lists. */
export const useDragSensors = (distance = 5) =>
  useSensors(
    useSensor(MouseSensor, { activationConstraint: { distance } }),
    useSensor(TouchSensor, { activationConstraint: { delay: 150, tolerance: 6 } }),
    useSensor(KeyboardSensor, {
      coordinateGetter: sortableKeyboardCoordinates,
      // Enter stays a click: an item may be a tab or a link.
      keyboardCodes: { start: ['Space'], cancel: ['Escape'], end: ['Space', 'Enter', 'Tab'] },
    }),
  );

/** For one item: spread `item` onto its outer element and `handle` onto its drag handle, which may be the same. */
export function useSortableItem(id: string, { disabled = false } = {}) {
  const { setNodeRef, setActivatorNodeRef, attributes, listeners, transform, transition, isDragging } =
    useSortable({ id, disabled });
  const style: CSSProperties = {
    transform: transform ? `translate(${transform.x}px, ${transform.y}px)` : undefined,
    transition,
    ...(isDragging && { position: 'relative', zIndex: 1, opacity: 0.92 }),
  };
  const { onKeyDown, ...pointers } = listeners ?? {};
  const keyboard = {
    // Not from a switch or a link inside the item, which use Space themselves.
    onKeyDown: (event: KeyboardEvent) => event.target === event.currentTarget && onKeyDown?.(event),
  };
  return {
    item: { ref: setNodeRef, style },
    handle: disabled ? {} : { ref: setActivatorNodeRef, ...attributes, ...pointers, ...keyboard },
    isDragging,
  };
}

const alongRow: Modifier = ({ transform }) => ({ ...transform, y: 0 });
const alongColumn: Modifier = ({ transform }) => ({ ...transform, x: 0 });

/** How far outside the list an item can still be dropped, in pixels. */
const DROP_MARGIN = 40;

const closestWhileNear: CollisionDetection = (args) => {
  const pointer = args.pointerCoordinates;
  const rects = [...args.droppableRects.values()];
  const isNear =
    !pointer ||
    (pointer.x > Math.min(...rects.map((rect) => rect.left)) - DROP_MARGIN &&
      pointer.x < Math.max(...rects.map((rect) => rect.right)) + DROP_MARGIN &&
      pointer.y > Math.min(...rects.map((rect) => rect.top)) - DROP_MARGIN &&
      pointer.y < Math.max(...rects.map((rect) => rect.bottom)) + DROP_MARGIN);
  return isNear ? closestCenter(args) : [];
};

/**
 * Shifts the items between the old and the new position by the size of the dragged one. The library's own strategies
 * calculate from the left, which is wrong on right-to-left pages.
 */
const makeRoom =
  (axis: 'x' | 'y', start: 'left' | 'top', end: 'right' | 'bottom'): SortingStrategy =>
  ({ rects, activeIndex, overIndex, index }) => {
    const forward = activeIndex < overIndex;
    const isBetween = forward
      ? index > activeIndex && index <= overIndex
      : index < activeIndex && index >= overIndex;
    const dragged = rects[activeIndex];
    const neighbour = rects[forward ? activeIndex + 1 : activeIndex - 1];
    if (!isBetween || !dragged || !neighbour) return null;
    const edge = neighbour[start] > dragged[start] ? start : end;
    return { x: 0, y: 0, scaleX: 1, scaleY: 1, [axis]: dragged[edge] - neighbour[edge] };
  };

const AXES: Record<SortableProps['direction'], { modifier: Modifier; strategy: SortingStrategy }> = {
  horizontal: { modifier: alongRow, strategy: makeRoom('x', 'left', 'right') },
  grid: { modifier: ({ transform }) => transform, strategy: rectSortingStrategy },
  vertical: { modifier: alongColumn, strategy: makeRoom('y', 'top', 'bottom') },
};
