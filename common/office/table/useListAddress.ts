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
  /** Increases when the list is opened again while it is shown, by its link in the menu or by `lookAgain`. */
  visits: number;
  /** Goes to the first page and reads it again. */
  lookAgain(): void;
}

interface Stand<View> {
  view: View;
  place: Place;
}

/** What a list stores in its history entry. */
interface Entry extends Place {
  ids: IdLists;
  run: number;
}

/** Tells history entries of this page load from earlier ones. */
const RUN = Date.now();

/**
 * Keeps a list's filters, sorting and page size in the page's URL, by the service's names, and the current page in the
 * history entry, so that Back and a reload restore it. `start` has the defaults for missing parameters; define it
 * outside the component.
 *
 * `settle` corrects the view of a URL from outside, such as a bookmark; the URL is then rewritten. Only for pages
 * whose URL has no parameters besides the list's.
 */
export function useListAddress<View extends ListView>(
  start: View,
  pageSizes: readonly number[] = PAGE_SIZES,
  settle?: (view: View) => View,
): ListAddress<View> {
  const location = useLocation();
  const navigate = useNavigate();
  const { key, search, state, pathname } = location;
  const read = useMemo(() => {
    const entry = readEntry(state);
    const view = readView(search, start, pageSizes, entry?.ids);
    return { view: settle && entry?.run !== RUN ? settle(view) : view, place: entry ?? FIRST_PAGE };
  }, [search, state, start, pageSizes, settle]);

  // The router may navigate a moment later; until then the view that was requested last counts.
  const asked = useRef<(Stand<View> & { at: string }) | null>(null);
  const [, redraw] = useState(0);
  const isMoving = () => asked.current?.at === key;
  const stand = (): Stand<View> => (asked.current?.at === key ? asked.current : read);

  const write = ({ view }: Stand<View>) => writeView(view, start, settle ? '' : search);

  function go(next: Stand<View>) {
    asked.current = { ...next, at: key };
    redraw((count) => count + 1);
    const ids = Object.fromEntries(Object.entries(next.view).filter(([, value]) => Array.isArray(value)));
    const { page, cursors } = next.place;
    const list: Entry = { page, cursors, ids, run: RUN };
    void navigate({ pathname, search: write(next) }, { replace: true, state: { ...state, list } });
  }

  const isForeign = settle !== undefined && write(read) !== new URLSearchParams(search).toString();
  useEffect(() => {
    if (isForeign && !isMoving()) go(read);
  });

  // A link to the list has no history state, unlike the list's own navigation and overlays.
  const [visit, setVisit] = useState({ key, count: 0 });
  if (state === null && visit.key !== key) setVisit({ key, count: visit.count + 1 });

  function set(changes: Partial<View> | ((view: View) => Partial<View>)) {
    const { view } = stand();
    const next = { ...view, ...(typeof changes === 'function' ? changes(view) : changes) };
    if (JSON.stringify(next) !== JSON.stringify(view)) go({ view: next, place: FIRST_PAGE });
  }

  const { view, place } = stand();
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
    turnTo: (next) => go({ view: stand().view, place: next }),
    visits: visit.count,
    lookAgain() {
      setVisit({ key, count: visit.count + 1 });
      if (stand().place.page > 0) go({ view: stand().view, place: FIRST_PAGE });
    },
  };
}

function readEntry(state: unknown): Entry | undefined {
  const entry = (state as { list?: Partial<Entry> } | null)?.list;
  return entry && Array.isArray(entry.cursors) && Number.isInteger(entry.page) ? (entry as Entry) : undefined;
}
