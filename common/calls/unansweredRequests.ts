import { tabStore } from '../device/storage';

/**
 * Requests without a response that must not be repeated, kept over a reload: their keys and where they were made. The
 * next press there is refused once, with the request to check first, unless the form that made it is open and finds out
 * by itself.
 */
const STORE_KEY = 'brimvale.unanswered';
const beforeReload = new Map(Object.entries(read()));
const sinceReload = new Map<string, string>();

function read(): Record<string, string> {
  try {
    return JSON.parse(tabStore.get(STORE_KEY) ?? '{}');
  } catch {
    return {};
  }
}

const write = () =>
  tabStore.set(STORE_KEY, JSON.stringify(Object.fromEntries([...beforeReload, ...sinceReload])));

export function noteUnanswered(key: string, place: string): void {
  beforeReload.delete(key);
  sinceReload.set(key, place);
  write();
}

export function noteAnswered(key: string): void {
  if ([beforeReload.delete(key), sinceReload.delete(key)].includes(true)) write();
}

/** Each gives the keys of the unanswered requests that an open form keeps. */
const openForms = new Set<() => readonly (string | undefined)[]>();

/** For a form that keeps its unanswered requests, also over a reload. Returns the function that unregisters it. */
export function registerFormRequests(readKeys: () => readonly (string | undefined)[]): () => void {
  openForms.add(readKeys);
  return () => openForms.delete(readKeys);
}

export const isHeldByForm = (key: string): boolean =>
  [...openForms].some((readKeys) => readKeys().includes(key));

/** Whether the user has to check first: true once for each unanswered request. */
export function needsManualCheck(place: string): boolean {
  const unanswered = [...beforeReload].find(([key, madeAt]) => madeAt === place && !isHeldByForm(key));
  if (unanswered) noteAnswered(unanswered[0]);
  return unanswered !== undefined;
}

export function forgetUnansweredRequests(): void {
  beforeReload.clear();
  sinceReload.clear();
  tabStore.remove(STORE_KEY);
}
