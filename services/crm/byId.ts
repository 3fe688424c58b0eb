import { notFound } from '../core/refusal';

/** The record with that id, refused as "<what> not found" when there is none. */
export function byId<Item extends { id: number }>(items: readonly Item[], id: number, what: string): Item {
  const item = items.find((one) => one.id === id);
  if (!item) throw notFound(what);
  return item;
}
