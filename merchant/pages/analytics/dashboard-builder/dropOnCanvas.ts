import type { CollisionDetection, UniqueIdentifier } from '@dnd-kit/core';
import { closestCenter, pointerWithin } from '@dnd-kit/core';
import { moveItem } from '../../../../common/office/table/moveItem';
import {
  type DashboardLayoutItem,
  type DashboardWidget,
  newLayoutItem,
} from '../../../api/figures/dashboards';

export const CANVAS = 'canvas-container';

/** What is dragged: an entry of the library, or a card of the canvas. */
export type Dragged = { kind: 'library'; widget: DashboardWidget } | { kind: 'canvas' };

/**
 * The canvas after a drop: a widget comes before the card it was dropped on, or to the end; a card takes the other
 * one's place, and stays where it was on the bare canvas.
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

/** The card under the pointer, else the bare canvas; by keyboard the nearest card. */
export const cardOrCanvas: CollisionDetection = (args) => {
  const isCard = ({ id }: { id: UniqueIdentifier }) => id !== CANVAS;
  if (!args.pointerCoordinates) return closestCenter(args).filter(isCard);
  const hits = pointerWithin(args);
  const cards = hits.filter(isCard);
  return cards.length > 0 ? cards : hits;
};
