/** Lets the page load its own data first. */
const PAUSE_MS = 3000;

/** After so long without input the page counts as idle. */
const BUSY_MS = 1000;

type Load = () => Promise<unknown>;

let lastPress = 0;

/**
 * Waits until the page is idle: loading a file would delay the next key press, or the page that was just opened. Safari
 * has no `requestIdleCallback`.
 */
async function rest() {
  while (performance.now() - lastPress < BUSY_MS) {
    await new Promise((resolve) => setTimeout(resolve, BUSY_MS));
  }
  await new Promise((resolve) => (globalThis.requestIdleCallback ?? setTimeout)(resolve));
}

/**
 * Preloads what has to work offline, such as the sign-in page after a log-out, and then one after another the pages
 * that may be opened next, unless the device saves data. The first failure ends it.
 */
export function preloadWhenIdle(needed: Load, ...next: readonly Load[]): void {
  const { connection } = navigator as { connection?: { saveData?: boolean } };
  const loadAll = async () => {
    for (const load of connection?.saveData ? [needed] : [needed, ...next]) {
      await rest();
      await load();
    }
  };
  const notePress = ({ timeStamp }: Event) => {
    lastPress = timeStamp;
  };
  addEventListener('keydown', notePress, true);
  addEventListener('pointerdown', notePress, true);
  // On a slow connection the first page takes about as long as the program did.
  setTimeout(() => void loadAll().catch(() => undefined), Math.max(PAUSE_MS, performance.now()));
}
