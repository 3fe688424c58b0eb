import { localStore, nativeStorage } from '../common/device/storage';
import { field } from './page';

export const LAST_ID_KEY = 'brimvale.last_identifier';
export const LAST_BIZ_KEY = 'brimvale.last_business_email';
const REMEMBER_KEY = 'brimvale.remember_me';

/** The switches of the personal and the business pane, which are kept in sync. */
const switches = () => [field('remember'), field('bizRemember')];

export const isRemembering = () => field('remember').checked;

/** Stores a value for the next sign-in, or removes it if it is empty or "remember me" is off. */
export function storeForNextSignIn(key: string, value: string): void {
  if (value && isRemembering()) nativeStorage.set(key, value);
  else nativeStorage.remove(key);
}

export function startRememberMe(): void {
  const isOn = localStore.get(REMEMBER_KEY) !== '0';
  for (const one of switches()) {
    one.checked = isOn;
    one.addEventListener('change', () => remember(one.checked));
  }
  field('identifier').value = localStore.get(LAST_ID_KEY) ?? '';
  field('bizEmail').value = localStore.get(LAST_BIZ_KEY) ?? '';
}

function remember(isOn: boolean): void {
  for (const one of switches()) one.checked = isOn;
  if (isOn) {
    localStore.remove(REMEMBER_KEY);
    return;
  }
  localStore.set(REMEMBER_KEY, '0');
  nativeStorage.remove(LAST_ID_KEY);
  nativeStorage.remove(LAST_BIZ_KEY);
}
