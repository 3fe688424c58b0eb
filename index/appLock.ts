import { prefsGet } from '../common/device/bridge';
import { localStore, nativeStorage } from '../common/device/storage';
import { text } from './language';
import { byId, onClick } from './page';
import { clearError, showHint, showOk } from './panes';
import { biometrics } from './plugins';

/** Read by the native app, which shows the lock screen when it opens. */
const LOCK_KEY = 'brimvale.app_lock';

let isOn = false;

function paintLock(): void {
  byId('lockLabel').textContent = isOn ? '🔒' : '🔓';
  byId('lock').classList.toggle('on', isOn);
}

function setLock(on: boolean): void {
  isOn = on;
  nativeStorage.set(LOCK_KEY, on ? '1' : '0');
  paintLock();
}

/** Turning the lock on or off requires a confirmation by fingerprint, face or screen lock. */
async function switchLock(): Promise<void> {
  clearError();
  try {
    await biometrics()?.confirm({
      reason: text('lockReason'),
      cancelTitle: text('back'),
      title: 'Brimvale',
      allowDeviceCredential: true,
    });
  } catch {
    return showHint(text('lockNeed'));
  }
  setLock(!isOn);
  showOk(text(isOn ? 'lockOn' : 'lockOff'));
}

export async function startAppLock(): Promise<void> {
  if (!biometrics()) return;
  byId('lock').hidden = false;
  onClick('lock', switchLock);
  isOn = (await prefsGet(LOCK_KEY)) === '1' || localStore.get(LOCK_KEY) === '1';
  paintLock();
}
