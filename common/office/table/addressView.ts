/** Reads and writes a list's filters, sorting and page size in the page's URL. */

export interface ListView {
  /** The service's name for the sort order, with a minus for descending. */
  ordering: string;
  page_size: number;
}

/** Filters that are lists of ids, by name. They are too long for a URL and are kept in the history entry. */
export type IdLists = Readonly<Record<string, readonly number[]>>;

export const isDefaultValue = (value: unknown, usual: unknown) => String(value) === String(usual);

/** `start`: the values of missing parameters. */
export function readView<View extends ListView>(
  address: string,
  start: View,
  pageSizes: readonly number[],
  ids: IdLists = {},
): View {
  const parameters = new URLSearchParams(address);
  const entries = Object.entries(start).map(([name, usual]) => {
    if (Array.isArray(usual)) return [name, ids[name] ?? usual];
    const text = parameters.get(name);
    if (text === null) return [name, usual];
    if (name === 'page_size') return [name, pageSizes.includes(Number(text)) ? Number(text) : usual];
    if (typeof usual === 'boolean') return [name, text === '1'];
    return [name, typeof usual === 'number' ? Number(text) || usual : text];
  });
  return Object.fromEntries(entries);
}

/** Only values that differ from `start` are written; other parameters of `address` stay. */
export function writeView<View extends ListView>(view: View, start: View, address = ''): string {
  const parameters = new URLSearchParams(address);
  for (const [name, value] of Object.entries(view)) {
    if (Array.isArray(value)) continue;
    if (isDefaultValue(value, start[name as keyof View])) parameters.delete(name);
    else parameters.set(name, typeof value === 'boolean' ? String(Number(value)) : String(value));
  }
  return parameters.toString();
}
