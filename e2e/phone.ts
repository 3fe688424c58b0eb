import type { Page } from '@playwright/test';
import { test as base } from './fixtures';

type Answer = (options: Record<string, string>) => unknown;

/** Mock of the phone app around a page. */
export interface Phone {
  /** The native storage, which survives the loss of the web view's storage. */
  kept: Map<string, string>;
  /** Calls of the other plugins in order, as `Plugin.method` with its options. */
  calls: [name: string, options: unknown][];
  /** Results of the plugins' methods; a function that throws makes the call reject. */
  answers: Record<string, Answer>;
  /** Calls the listeners of a plugin's event. */
  emit(plugin: string, event: string, data?: object): Promise<void>;
}

/** For tests of pages inside the phone app, with its bridge. */
export const phoneTest = base.extend<{ phone: Phone }>({
  baseURL: async ({ platform }, use) => use(platform.phoneOrigin),
  viewport: { width: 390, height: 844 },
  phone: [async ({ page }, use) => use(await installPhone(page)), { auto: true }],
});

/** Adds the phone app's bridge to all pages that are opened from now on. */
export async function installPhone(page: Page): Promise<Phone> {
  const kept = new Map<string, string>();
  const phone: Phone = {
    kept,
    calls: [],
    answers: {
      'Preferences.get': ({ key = '' }) => ({ value: kept.get(key) ?? null }),
      'Preferences.set': ({ key = '', value = '' }) => void kept.set(key, value),
      'Preferences.remove': ({ key = '' }) => void kept.delete(key),
      'Biometrics.confirm': () => undefined,
      'BundleUpdater.confirmReady': () => undefined,
      'BundleUpdater.switchTo': () => undefined,
      'BundleUpdater.reload': () => undefined,
      'BundleUpdater.list': () => ({ bundles: [] }),
      'BundleUpdater.current': () => ({ bundle: {} }),
      'PushNotifications.checkPermissions': () => ({ receive: 'prompt' }),
      'PushNotifications.requestPermissions': () => ({ receive: 'granted' }),
      'PushNotifications.register': () => {
        // Fails if the page has been left.
        phone.emit('PushNotifications', 'registration', { value: 'phone-token' }).catch(() => undefined);
      },
      'LocalNotifications.schedule': () => undefined,
    },
    emit: (plugin, event, data = {}) =>
      page.evaluate(([name, detail]) => void window.dispatchEvent(new CustomEvent(name, { detail })), [
        `phone:${plugin}.${event}`,
        data,
      ] as const),
  };

  await page.exposeFunction('callPhone', (name: string, options: Record<string, string> = {}) => {
    if (!name.startsWith('Preferences.')) phone.calls.push([name, options]);
    return phone.answers[name]?.(options);
  });
  await page.addInitScript(installBridge, Object.keys(phone.answers));
  return phone;
}

/** Runs in the page. */
function installBridge(methods: string[]): void {
  const phone = window as unknown as { callPhone(name: string, options?: object): Promise<unknown> };
  const plugins: Record<string, Record<string, unknown>> = {};
  for (const name of methods) {
    const [plugin = '', method = ''] = name.split('.');
    plugins[plugin] ??= {
      addListener: async (event: string, listener: (data: unknown) => void) => {
        const type = `phone:${plugin}.${event}`;
        const forward = (happened: Event) => listener((happened as CustomEvent).detail);
        window.addEventListener(type, forward);
        return { remove: async () => window.removeEventListener(type, forward) };
      },
    };
    plugins[plugin][method] = (options?: object) => phone.callPhone(name, options);
  }
  Object.assign(window, {
    Capacitor: { isNativePlatform: () => true, getPlatform: () => 'android', Plugins: plugins },
    BrimvaleTheme: {
      setStatusBar: (dark: boolean, color: string) =>
        phone.callPhone('BrimvaleTheme.setStatusBar', { dark, color }),
    },
  });
}
