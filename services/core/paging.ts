import { Refusal } from './refusal';

const LONGEST = 200;

/**
 * One page of a list and the cursor of the next. The cursor names the records shown, so a list that grows or shrinks
 * meanwhile repeats nothing and leaves nothing out. A request for more than the longest page gets the longest.
 */
export function page<Item extends { id: number }>(
  items: readonly Item[],
  { cursor, size }: { cursor?: string | undefined; size: number },
): { results: Item[]; next_cursor: string | null } {
  const start = cursor ? placeAfter(items, cursor) : 0;
  const end = start + Math.min(size, LONGEST);
  const results = items.slice(start, end);
  const shown = `${start}:${results.map(({ id }) => id)}`;
  const more = results.length > 0 && end < items.length;
  return { results, next_cursor: more ? Buffer.from(shown).toString('base64url') : null };
}

/** Behind the last of the records shown that is still in the list; where all have left it, the next are in their place. */
function placeAfter(items: readonly { id: number }[], cursor: string): number {
  const [, start, shown = ''] = /^(\d+):([\d,]+)$/.exec(Buffer.from(cursor, 'base64url').toString()) ?? [];
  if (!start) throw new Refusal(400, 'Unknown cursor');
  const places = new Map(items.map(({ id }, place) => [id, place]));
  const last = shown.split(',').findLast((id) => places.has(Number(id)));
  return last ? (places.get(Number(last)) ?? 0) + 1 : Number(start);
}
