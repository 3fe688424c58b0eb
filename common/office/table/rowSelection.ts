type Ids = readonly (number | string)[];

/** State of the checkbox in the table's head, which stands for the rows of this page only. */
export function headerCheckboxState(
  selected: ReadonlySet<number | string>,
  rowIds: Ids,
): 'none' | 'some' | 'all' {
  const count = rowIds.filter((id) => selected.has(id)).length;
  if (count === 0) return 'none';
  return count === rowIds.length ? 'all' : 'some';
}
