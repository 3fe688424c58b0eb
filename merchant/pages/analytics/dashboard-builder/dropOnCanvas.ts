import type { CollisionDetection, UniqueIdentifier } from '@dnd-kit/core';
import { closestCenter, pointerWithin } from '@dnd-kit/core';
import { moveItem } from '../../../../common/office/table/moveItem';
import {
  type DashboardLayoutItem,
  type DashboardWidget,
  newLayoutItem,
} from '../../../api/figures/dashboards';

export const CANVAS = 'canvas-container';

/** The dragged item: a widget from the library or a card on the canvas. */
export type Dragged = { kind: 'library'; widget: DashboardWidget } | { kind: 'canvas' };

/**
 * Returns the layout after a drop. A new widget is inserted before the card it was dropped on, or appended. A card
 * takes the position of the card it was dropped on; on the empty canvas it stays where it was.
 */
export function dropOnCanvas(
  layout: DashboardLayoutItem[],
  dragged: Dragged | undefined,
  activeId: UniqueIdentifier,
  overId: UniqueIdentifier,
): DashboardLayoutItem[] {
  const to = layout.findIndex(({ id }) => id === overId);
  if (dragged?.kind === 'library')
    return layout.toSpliced(to < 0 ? layout.length : to, 0, newLayoutItem(dragged.widget));
  const from = layout.findIndex(({ id }) => id === activeId);
  return from < 0 || to < 0 || from === to ? layout : moveItem(layout, from, to);
}

/** Prefers the card under the pointer to the canvas; with the keyboard, the closest card. */
export const cardOrCanvas: CollisionDetection = (args) => {
  const isCard = ({ id }: { id: UniqueIdentifier }) => id !== CANVAS;
  if (!args.pointerCoordinates) return closestCenter(args).filter(isCard);
  const hits = pointerWithin(args);
  const cards = hits.filter(isCard);
  return cards.length > 0 ? cards : hits;
};
