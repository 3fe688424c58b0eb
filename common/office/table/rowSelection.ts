type Ids = readonly (number | string)[];

/** How the box in the table's head stands: it speaks of the rows on show, whatever is selected on other pages. */
export function headBox(selected: ReadonlySet<number | string>, rowIds: Ids): 'none' | 'some' | 'all' {
  const count = rowIds.filter((id) => selected.has(id)).length;
  if (count === 0) return 'none';
  return count === rowIds.length ? 'all' : 'some';
}

/** A click on that box: takes all rows on show out when all were in, else adds them. Other pages stay. */
export function toggleRows<Id extends number | string>(
  selected: ReadonlySet<Id>,
  rowIds: readonly Id[],
): Set<Id> {
  const next = new Set(selected);
  const all = headBox(selected, rowIds) === 'all';
  for (const id of rowIds) {
    if (all) next.delete(id);
    else next.add(id);
  }
  return next;
}
