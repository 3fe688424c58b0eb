import { Refusal } from './refusal';

const MAX_PAGE_SIZE = 200;

/**
 * One page of a list, and the cursor of the next. The cursor contains the ids on this page, so that no record is
 * repeated or skipped when the list changes between requests. Page sizes above `MAX_PAGE_SIZE` are reduced to it.
 */
export function paginate<Item extends { id: number }>(
  items: readonly Item[],
  { cursor, size }: { cursor?: string | undefined; size: number },
): { results: Item[]; next_cursor: string | null } {
  const start = cursor ? indexAfter(items, cursor) : 0;
  const end = start + Math.min(size, MAX_PAGE_SIZE);
  const results = items.slice(start, end);
  const shown = `${start}:${results.map(({ id }) => id)}`;
  const more = results.length > 0 && end < items.length;
  return { results, next_cursor: more ? Buffer.from(shown).toString('base64url') : null };
}

/** Index after the last shown record that is still in the list, or the index of the page if all are gone. */
function indexAfter(items: readonly { id: number }[], cursor: string): number {
  const [, start, shown = ''] = /^(\d+):([\d,]+)$/.exec(Buffer.from(cursor, 'base64url').toString()) ?? [];
  if (!start) throw new Refusal(400, 'Unknown cursor');
  const places = new Map(items.map(({ id }, place) => [id, place]));
  const last = shown.split(',').findLast((id) => places.has(Number(id)));
  return last ? (places.get(Number(last)) ?? 0) + 1 : Number(start);
}
