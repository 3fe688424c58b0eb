import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome', 'chrome'];
const INSTALLED_APPS = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
];
/** Chromium without a window: a third faster, but without push messages. */
const SHELL = 'chromium-headless-shell';

function findOnPath(names) {
  const folders = (process.env.PATH ?? '').split(delimiter);
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find(existsSync);
}

/** The browser for the tests: the one in the variable CHROMIUM, else the fastest one installed. */
export const findChromium = () => process.env.CHROMIUM || findOnPath([SHELL]) || findFullChromium();

/** A browser with all features, including push messages. */
export function findFullChromium() {
  const named = process.env.CHROMIUM;
  return named && !named.includes(SHELL) ? named : (findOnPath(NAMES) ?? INSTALLED_APPS.find(existsSync));
}

export function installChromium() {
  const missing = [!findFullChromium() && 'chromium', !process.env.CHROMIUM && !findOnPath([SHELL]) && SHELL];
  const packages = missing.filter(Boolean);
  if (packages.length > 0 && process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log(`Installing ${packages.join(' and ')} …`);
    spawnSync('apt-get', ['update', '-qq'], { stdio: 'inherit' });
    // One by one, since some systems only have one of them.
    for (const name of packages) {
      spawnSync('apt-get', ['install', '-y', '-qq', '--no-install-recommends', name], { stdio: 'inherit' });
    }
  }
  if (findFullChromium()) return;
  console.error('The tests need Chromium: install it, or name its program in the setting CHROMIUM.');
  process.exit(1);
}
