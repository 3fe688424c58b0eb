import { replaceEqualDeep } from '@tanstack/react-query';
import type { RowId } from './list';

interface Rows {
  results: readonly { id: RowId }[];
}

/**
 * Unchanged rows keep their identity, so that their table rows don't render again. The library compares by position,
 * and takes every row below a removed one for changed.
 */
export function reuseUnchangedRows(last: unknown, next: unknown): unknown {
  if (!isRows(last) || !isRows(next)) return replaceEqualDeep(last, next);
  const known = new Map(last.results.map((row) => [row.id, row]));
  const rows = next.results.map((row) => replaceEqualDeep(known.get(row.id), row));
  const isSameList = rows.length === last.results.length && rows.every((row, i) => row === last.results[i]);
  const answer = { ...next, results: isSameList ? last.results : rows };
  // Equal data has to be the same object, or a list that keeps its last rows renders endlessly.
  const names = Object.keys(answer) as (keyof Rows)[];
  const isSame =
    names.length === Object.keys(last).length && names.every((name) => Object.is(answer[name], last[name]));
  return isSame ? last : answer;
}

const isRows = (value: unknown): value is Rows => {
  const results = (value as Partial<Rows> | undefined)?.results;
  return Array.isArray(results) && (results.length === 0 || 'id' in results[0]);
};
