import { prefsRemove, prefsSet } from './bridge';

/**
 * Browser storage that never throws: blocked or full storage reads as empty and drops what is written, and
 * the choice then lasts as long as the page.
 */
function guarded(area: () => Storage) {
  return {
    get(key: string): string | null {
      try {
        return area().getItem(key);
      } catch {
        return null;
      }
    },
    set(key: string, value: string): void {
      try {
        area().setItem(key, value);
      } catch {
        // see above
      }
    },
    remove(key: string): void {
      try {
        area().removeItem(key);
      } catch {
        // see above
      }
    },
  };
}

export const localStore = guarded(() => localStorage);
export const tabStore = guarded(() => sessionStorage);

/** Whether this browser stores anything at all. Only then does a missing entry mean that it was removed. */
export function isStorageAvailable(): boolean {
  const key = 'brimvale.probe';
  localStore.set(key, key);
  const isKept = localStore.get(key) === key;
  localStore.remove(key);
  return isKept;
}

/** Local storage with a copy in the phone's durable store, since the phone may empty the web view's. */
export const nativeStorage = {
  get: localStore.get,
  set(key: string, value: string): void {
    localStore.set(key, value);
    prefsSet(key, value);
  },
  remove(key: string): void {
    localStore.remove(key);
    prefsRemove(key);
  },
};
