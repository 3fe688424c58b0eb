import { notFound } from '../core/refusal';

/** Finds a record by id, or fails with "<what> not found". */
export function byId<Item extends { id: number }>(items: readonly Item[], id: number, what: string): Item {
  const item = items.find((one) => one.id === id);
  if (!item) throw notFound(what);
  return item;
}
