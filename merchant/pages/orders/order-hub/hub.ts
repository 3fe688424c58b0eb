import { buildOrderHubSearchParams, changeView, clearFilters, type HubView, readHubView } from './hubView';

/** The view with what the address does not keep. */
export interface Hub {
  view: HubView;
  /** When set only these orders are listed: all but the newest of each repeated phone. */
  keepOneRestIds: readonly number[] | null;
  /** Counts what takes the list back to its first page. */
  round: number;
  /** The page's address as it was last looked at. */
  address: string;
  /** What the address says of views that were changed again before it had followed: it may still arrive there. */
  passed: readonly string[];
}

const addressOf = (view: HubView) => buildOrderHubSearchParams(view).toString();

export const startHub = (address: string): Hub => ({
  view: readHubView(new URLSearchParams(address)),
  keepOneRestIds: null,
  round: 0,
  address,
  passed: [],
});

/**
 * Follows the address when somebody else changed it: a link, or the browser's way back. An address that says what is
 * shown already is the hub's own.
 */
export function hubAt(hub: Hub, address: string): Hub {
  if (address === hub.address) return hub;
  if (address === addressOf(hub.view)) return { ...hub, address, passed: [] };
  if (hub.passed.includes(address)) return { ...hub, address };
  return { ...startHub(address), round: hub.round + 1 };
}

export function hubActions(update: (next: (hub: Hub) => Hub) => void) {
  const restart = (next: (hub: Hub) => Partial<Hub>) =>
    update((hub) => ({
      ...hub,
      keepOneRestIds: null,
      round: hub.round + 1,
      passed: [...hub.passed, addressOf(hub.view)],
      ...next(hub),
    }));
  return {
    change: (change: Partial<HubView>) =>
      update((hub) => {
        const view = changeView(hub.view, change);
        if (isSame(view, hub.view)) return hub;
        const passed = [...hub.passed, addressOf(hub.view)];
        return { ...hub, view, passed, keepOneRestIds: null, round: hub.round + 1 };
      }),
    setPageSize: (pageSize: number) =>
      restart(({ view, keepOneRestIds }) => ({ view: { ...view, pageSize }, keepOneRestIds })),
    clearFilters: () => restart(({ view }) => ({ view: clearFilters(view) })),
    /** They were looked for in a view, and mean nothing in another one that has been opened since. */
    setKeepOneRestIds: (keepOneRestIds: readonly number[], view: HubView) =>
      update((hub) => (hub.view === view ? { ...hub, keepOneRestIds, round: hub.round + 1 } : hub)),
    clearKeepOneFilter: () => restart(() => ({})),
  };
}

const isSame = (one: HubView, other: HubView) => JSON.stringify(one) === JSON.stringify(other);
