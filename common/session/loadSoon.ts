/** Long enough for the page to have what it needs itself. */
const PAUSE_MS = 3000;

type Load = () => Promise<unknown>;

/** Some browsers don't tell when they have nothing else to do. */
const rest = () => new Promise((resolve) => (globalThis.requestIdleCallback ?? setTimeout)(resolve));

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
  // On a slow line the first page takes about as long again as the program did.
  setTimeout(() => void loadAll().catch(() => undefined), Math.max(PAUSE_MS, performance.now()));
}
