import { localStore } from '../common/device/storage';
import { text } from './language';
import { byId } from './page';
import { type Bundle, bundleUpdater } from './plugins';

/** Updates of the app's web files, which the phone app downloads itself. */

/** The last version that this device has run. */
const SEEN_KEY = 'brimvale.ota_seen_version';
const UPDATED_MESSAGE_MS = 6_000;

const updater = bundleUpdater();
/** True after the download: further progress events are ignored. */
let isDownloaded = false;
let formsUntouched = true;
let hideTimer: ReturnType<typeof setTimeout> | undefined;

function showUpdateBar(words: string, withApply = false): void {
  clearTimeout(hideTimer);
  byId('updateText').textContent = words;
  byId('apply').hidden = !withApply;
  byId('update').hidden = false;
}

const hideUpdateBar = () => {
  byId('update').hidden = true;
};

/** Ignores failures of the updater, which the page works without. */
async function ignoringErrors(work: () => unknown): Promise<void> {
  try {
    await work();
  } catch {
    // see above
  }
}

function applyBundle({ id }: Bundle): void {
  try {
    if (id && updater?.switchTo) {
      updater.switchTo({ id }).catch(() => undefined);
      return;
    }
  } catch {
    // Falls back to `reload`, by which the updater chooses the bundle itself.
  }
  void ignoringErrors(() => updater?.reload?.());
}

/** Applies the update at once, or after a tap if something was typed that would be lost. */
function applyWhenSafe(bundle: Bundle): void {
  isDownloaded = true;
  if (formsUntouched) {
    applyBundle(bundle);
    return;
  }
  showUpdateBar(text('ready'), true);
  byId('apply').onclick = () => {
    byId<HTMLButtonElement>('apply').disabled = true;
    applyBundle(bundle);
  };
}

function showProgress(percent?: unknown): void {
  if (!isDownloaded)
    showUpdateBar(text('dl') + (typeof percent === 'number' ? ` ${Math.round(percent)}%` : ''));
}

/** Has to run before the page can be left: the app rolls back a bundle that doesn't confirm its start. */
export function startUpdates(): void {
  if (!updater) return;
  void ignoringErrors(() => updater.confirmReady?.());
  byId('card').addEventListener('input', () => {
    formsUntouched = false;
  });
  void ignoringErrors(() => {
    updater.addListener?.('updateAvailable', () => showProgress());
    updater.addListener?.('downloadProgress', ({ percent }) => showProgress(percent));
    updater.addListener?.('downloadComplete', ({ bundle }) => applyWhenSafe(bundle ?? {}));
    updater.addListener?.('downloadFailed', hideUpdateBar);
    updater.addListener?.('updateFailed', hideUpdateBar);
  });
  void ignoringErrors(async () => {
    const waiting = (await updater.list?.())?.bundles?.find(({ status }) => status === 'pending');
    if (waiting) applyWhenSafe(waiting);
  });
  void ignoringErrors(announceNewVersion);
}

async function announceNewVersion(): Promise<void> {
  const version = (await updater?.current?.())?.bundle?.version;
  if (!version) return;
  const seen = localStore.get(SEEN_KEY);
  localStore.set(SEEN_KEY, version);
  if (!seen || seen === version || isDownloaded) return;
  showUpdateBar(text('updated'));
  hideTimer = setTimeout(hideUpdateBar, UPDATED_MESSAGE_MS);
}
