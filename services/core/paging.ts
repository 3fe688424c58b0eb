import { Refusal } from './refusal';

const LONGEST = 200;

/**
 * One page of a list and the cursor of the next. The cursor names the last record shown, so a list that grows
 * at its head meanwhile repeats nothing. A request for more than the longest page gets the longest.
 */
export function page<Item extends { id: number }>(
  items: readonly Item[],
  { cursor, size }: { cursor?: string | undefined; size: number },
): { results: Item[]; next_cursor: string | null } {
  const start = cursor ? items.findIndex(({ id }) => id === readCursor(cursor)) + 1 : 0;
  if (cursor && start === 0) throw new Refusal(400, 'This page is no longer there. Load the list again.');
  const results = items.slice(start, start + Math.min(size, LONGEST));
  const last = results.at(-1);
  const more = last !== undefined && start + results.length < items.length;
  return { results, next_cursor: more ? Buffer.from(`after:${last.id}`).toString('base64url') : null };
}

function readCursor(cursor: string): number {
  const found = /^after:(\d+)$/.exec(Buffer.from(cursor, 'base64url').toString());
  if (!found) throw new Refusal(400, 'Unknown cursor');
  return Number(found[1]);
}
