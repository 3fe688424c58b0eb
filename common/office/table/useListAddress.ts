import { useEffect, useMemo, useRef, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { type IdLists, isDefaultValue, type ListView, readView, writeView } from './addressView';

const PAGE_SIZES = [25, 50, 100, 200];
const FIRST_PAGE: Place = { page: 0, cursors: [null] };

interface Place {
  /** Counted from 0. */
  page: number;
  /** Known cursors by page. */
  cursors: readonly (string | null)[];
}

export interface ListAddress<View extends ListView> {
  view: View;
  /** The filters and the sorting, without paging. */
  filter: Omit<View, 'page_size'>;
  /** A function gets the latest view, which may not be rendered yet. */
  set(changes: Partial<View> | ((view: View) => Partial<View>)): void;
  /** For a field that shows and changes one filter. */
  field<Name extends keyof View>(
    name: Name,
  ): { value: View[Name]; onChange(value: View[Name] | string | null): void };
  isFiltered: boolean;
  clear(): void;
  /** A string that identifies the filter and the sorting. */
  filterKey: string;
  pageSizes: readonly number[];
  place: Place;
  turnTo(place: Place): void;
  /** Increases when the list is opened again while it is shown, by its link in the menu or by `reload`. */
  visits: number;
  /** Goes to the first page and reads it again. */
  reload(): void;
}

interface ListState<View> {
  view: View;
  place: Place;
}

/** What a list stores in its history entry. */
interface Entry extends Place {
  ids: IdLists;
  run: number;
}

/** Tells history entries of this page load from earlier ones. */
const PAGE_LOAD = Date.now();

/**
 * Keeps a list's filters, sorting and page size in the page's URL, by the service's names, and the current page in the
 * history entry, so that Back and a reload restore it. `start` has the defaults for missing parameters; define it
 * outside the component.
 *
 * `normalize` corrects the view of a URL from outside, such as a bookmark; the URL is then rewritten. Only for pages
 * whose URL has no parameters besides the list's.
 */
export function useListAddress<View extends ListView>(
  start: View,
  pageSizes: readonly number[] = PAGE_SIZES,
  normalize?: (view: View) => View,
): ListAddress<View> {
  const location = useLocation();
  const navigate = useNavigate();
  const { key, search, state, pathname } = location;
  const read = useMemo(() => {
    const entry = readEntry(state);
    const view = readView(search, start, pageSizes, entry?.ids);
    return {
      view: normalize && entry?.run !== PAGE_LOAD ? normalize(view) : view,
      place: entry ?? FIRST_PAGE,
    };
  }, [search, state, start, pageSizes, normalize]);

  // The router may navigate a moment later; until then the view that was requested last counts.
  const requested = useRef<(ListState<View> & { at: string }) | null>(null);
  const [, rerender] = useState(0);
  const isNavigating = () => requested.current?.at === key;
  const latest = (): ListState<View> => (requested.current?.at === key ? requested.current : read);

  const write = ({ view }: ListState<View>) => writeView(view, start, normalize ? '' : search);

  function go(next: ListState<View>) {
    requested.current = { ...next, at: key };
    rerender((count) => count + 1);
    const ids = Object.fromEntries(Object.entries(next.view).filter(([, value]) => Array.isArray(value)));
    const { page, cursors } = next.place;
    const list: Entry = { page, cursors, ids, run: PAGE_LOAD };
    void navigate({ pathname, search: write(next) }, { replace: true, state: { ...state, list } });
  }

  const needsRewrite = normalize !== undefined && write(read) !== new URLSearchParams(search).toString();
  useEffect(() => {
    if (needsRewrite && !isNavigating()) go(read);
  });

  // A link to the list has no history state, unlike the list's own navigation and overlays.
  const [visit, setVisit] = useState({ key, count: 0 });
  if (state === null && visit.key !== key) setVisit({ key, count: visit.count + 1 });

  function set(changes: Partial<View> | ((view: View) => Partial<View>)) {
    const { view } = latest();
    const next = { ...view, ...(typeof changes === 'function' ? changes(view) : changes) };
    if (JSON.stringify(next) !== JSON.stringify(view)) go({ view: next, place: FIRST_PAGE });
  }

  const { view, place } = latest();
  const { page_size, ...filter } = view;
  const { ordering, ...narrowing } = filter;
  return {
    view,
    filter,
    set,
    field: (name) => ({
      value: view[name],
      onChange: (value) => set({ [name]: value ?? start[name] } as Partial<View>),
    }),
    isFiltered: Object.entries(narrowing).some(
      ([name, value]) => !isDefaultValue(value, start[name as keyof View]),
    ),
    clear: () => set({ ...start, page_size }),
    filterKey: JSON.stringify(filter),
    pageSizes,
    place,
    turnTo: (next) => go({ view: latest().view, place: next }),
    visits: visit.count,
    reload() {
      setVisit({ key, count: visit.count + 1 });
      if (latest().place.page > 0) go({ view: latest().view, place: FIRST_PAGE });
    },
  };
}

function readEntry(state: unknown): Entry | undefined {
  const entry = (state as { list?: Partial<Entry> } | null)?.list;
  return entry && Array.isArray(entry.cursors) && Number.isInteger(entry.page) ? (entry as Entry) : undefined;
}
