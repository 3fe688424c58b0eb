/**
 * The phone app puts its bridge into the page as a global object. It is only read here: bundling the
 * bridge's own library would create that object in every browser, and each would look like a phone.
 */
interface PhoneBridge {
  isNativePlatform?: () => unknown;
  getPlatform?: () => string;
  Plugins?: Record<string, unknown>;
}

interface PreferencesPlugin {
  get(options: { key: string }): Promise<{ value: string | null }>;
  set(options: { key: string; value: string }): Promise<void>;
  remove(options: { key: string }): Promise<void>;
}

function bridge(): PhoneBridge | undefined {
  return (globalThis as { Capacitor?: PhoneBridge }).Capacitor;
}

/** Whether the page runs inside the phone app: the bridge has to say so itself. */
export function isNativePlatform(): boolean {
  try {
    return bridge()?.isNativePlatform?.() === true;
  } catch {
    return false;
  }
}

export function phonePlatform(): string {
  return isNativePlatform() ? (bridge()?.getPlatform?.() ?? '') : 'web';
}

export function phonePlugin<Plugin>(name: string): Plugin | null {
  return isNativePlatform() ? ((bridge()?.Plugins?.[name] as Plugin | undefined) ?? null) : null;
}

/**
 * The phone's durable key-value store. Writes and removals are issued at once, so that a page may leave right
 * after them; a read waits for all of them, so that nothing removed can come back through it.
 */
const unfinished = new Set<Promise<unknown>>();

function issue(operation: (store: PreferencesPlugin) => Promise<unknown>): void {
  try {
    const store = phonePlugin<PreferencesPlugin>('Preferences');
    if (!store) return;
    const running = operation(store).catch(() => undefined);
    unfinished.add(running);
    void running.finally(() => unfinished.delete(running));
  } catch {
    // A bridge that fails leaves only the copy in local storage.
  }
}

export const prefsSet = (key: string, value: string) => issue((store) => store.set({ key, value }));
export const prefsRemove = (key: string) => issue((store) => store.remove({ key }));

export async function prefsGet(key: string): Promise<string | null> {
  try {
    await Promise.all(unfinished);
    return (await phonePlugin<PreferencesPlugin>('Preferences')?.get({ key }))?.value ?? null;
  } catch {
    return null;
  }
}
