/** Long enough for the page to have what it needs itself. */
const PAUSE_MS = 3000;

/** Loads ahead what has to show without a line, such as the sign-in page after a log-out. */
export function loadSoon(load: () => Promise<unknown>): void {
  setTimeout(() => void load().catch(() => undefined), PAUSE_MS);
}
