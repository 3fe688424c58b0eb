import { useMemo, useRef, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import type { ListView } from './list';

const PAGE_SIZES = [25, 50, 100, 200];
const FIRST_PAGE: Place = { page: 0, cursors: [null] };

interface Place {
  /** Counted from 0. */
  page: number;
  /** By page, as far as the way is known. */
  cursors: readonly (string | null)[];
}

export interface ListAddress<View extends ListView> {
  view: View;
  /** What the service is asked for, paging apart. */
  filter: Omit<View, 'page_size'>;
  set(changes: Partial<View>): void;
  /** For a field that shows and changes one filter. */
  field<Name extends keyof View>(
    name: Name,
  ): { value: View[Name]; onChange(value: View[Name] | string | null): void };
  isFiltered: boolean;
  clear(): void;
  /** A text that changes with the filter and the sorting. */
  filterKey: string;
  pageSizes: readonly number[];
  place: Place;
  turnTo(place: Place): void;
}

interface Stand<View> {
  view: View;
  place: Place;
}

/**
 * A list's filters, sorting and page size live in the page's address, under the names that the service uses; its place
 * lies in the history entry, so that Back and a reload find it. `start` is what an address without them means, and a
 * constant beside the page.
 */
export function useListAddress<View extends ListView>(
  start: View,
  pageSizes: readonly number[] = PAGE_SIZES,
): ListAddress<View> {
  const location = useLocation();
  const navigate = useNavigate();
  const { key, search, state, pathname } = location;
  const read = useMemo(
    () => ({ view: readView(new URLSearchParams(search), start, pageSizes), place: readPlace(state) }),
    [search, state, start, pageSizes],
  );

  // The router may move a moment later; until then the list is what was asked for last.
  const asked = useRef<(Stand<View> & { at: string }) | null>(null);
  const [, redraw] = useState(0);
  const stand = (): Stand<View> => (asked.current?.at === key ? asked.current : read);

  function go(next: Stand<View>) {
    asked.current = { ...next, at: key };
    redraw((count) => count + 1);
    void navigate(
      { pathname, search: writeView(new URLSearchParams(search), next.view, start) },
      { replace: true, state: { ...(state as object | null), list: next.place } },
    );
  }

  function set(changes: Partial<View>) {
    const { view } = stand();
    const next = { ...view, ...changes };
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
    isFiltered: Object.entries(narrowing).some(([name, value]) => value !== start[name as keyof View]),
    clear: () => set({ ...start, page_size }),
    filterKey: JSON.stringify(filter),
    pageSizes,
    place,
    turnTo: (next) => go({ view: stand().view, place: next }),
  };
}

function readView<View extends ListView>(
  address: URLSearchParams,
  start: View,
  pageSizes: readonly number[],
): View {
  const entries = Object.entries(start).map(([name, usual]) => {
    const text = address.get(name);
    if (text === null) return [name, usual];
    if (name === 'page_size') return [name, pageSizes.includes(Number(text)) ? Number(text) : usual];
    if (typeof usual === 'boolean') return [name, text === '1'];
    return [name, typeof usual === 'number' ? Number(text) || usual : text];
  });
  return Object.fromEntries(entries);
}

/** Only what differs from the start is written; parameters of others stay. */
function writeView<View extends ListView>(address: URLSearchParams, view: View, start: View): string {
  for (const [name, value] of Object.entries(view)) {
    if (value === start[name as keyof View]) address.delete(name);
    else address.set(name, typeof value === 'boolean' ? String(Number(value)) : String(value));
  }
  return address.toString();
}

function readPlace(state: unknown): Place {
  const place = (state as { list?: Partial<Place> } | null)?.list;
  return place && Array.isArray(place.cursors) && Number.isInteger(place.page)
    ? (place as Place)
    : FIRST_PAGE;
}
