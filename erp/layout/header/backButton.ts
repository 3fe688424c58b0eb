import { useSyncExternalStore } from 'react';
import { localStore } from '../../../common/device/storage';

const BACK_BUTTON_KEY = 'brimvale-back-button';

/** Whether the header shows a back button; synchronised between windows. */
export const useBackButton = () =>
  useSyncExternalStore(
    (listener) => {
      window.addEventListener('storage', listener);
      return () => window.removeEventListener('storage', listener);
    },
    () => localStore.get(BACK_BUTTON_KEY) === 'true',
  );

export function showBackButton(isShown: boolean): void {
  localStore.set(BACK_BUTTON_KEY, String(isShown));
  // Browsers send this event only to the other windows.
  window.dispatchEvent(new StorageEvent('storage', { key: BACK_BUTTON_KEY, newValue: String(isShown) }));
}
