type Ids = readonly (number | string)[];

/** How the box in the table's head stands: it speaks of the rows on show, whatever is selected on other pages. */
export function headBox(selected: ReadonlySet<number | string>, rowIds: Ids): 'none' | 'some' | 'all' {
  const count = rowIds.filter((id) => selected.has(id)).length;
  if (count === 0) return 'none';
  return count === rowIds.length ? 'all' : 'some';
}
