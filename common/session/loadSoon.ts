/** Long enough for the page to have what it needs itself. */
const PAUSE_MS = 3000;

/** After so long without a key or a click nobody waits for the page. */
const BUSY_MS = 1000;

type Load = () => Promise<unknown>;

let lastPress = 0;

/**
 * A page that comes in would hold up the next key, and the page that was just clicked. Safari doesn't tell when it has
 * nothing else to do.
 */
async function rest() {
  while (performance.now() - lastPress < BUSY_MS) {
    await new Promise((resolve) => setTimeout(resolve, BUSY_MS));
  }
  await new Promise((resolve) => (globalThis.requestIdleCallback ?? setTimeout)(resolve));
}

/**
 * Loads ahead what has to show without a line, such as the sign-in page after a log-out, and then one after another
 * the pages that may be opened next, unless the device is to save data. The first failure ends it.
 */
export function loadSoon(needed: Load, ...next: readonly Load[]): void {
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
  // On a slow line the first page takes about as long again as the program did.
  setTimeout(() => void loadAll().catch(() => undefined), Math.max(PAUSE_MS, performance.now()));
}
