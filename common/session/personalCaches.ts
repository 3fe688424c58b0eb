import type { Program } from './personalKeys';
import { CONSUMER_API_CACHE } from './sharedKeys';

/** Removes personal data from the service workers' caches. */

/** Caches of the CRM's and the ERP's pages, whose URLs may name customers. */
const PAGE_CACHES: Partial<Record<Program, string>> = { merchant: 'brimvale-crm-', erp: 'brimvale-erp-' };
const FILE = /\.\w+$/;

export function forgetCaches(program: Program): void {
  if (program === 'customer') deleteCachedResponses();
  const prefix = PAGE_CACHES[program];
  if (prefix && globalThis.caches) void forgetPages(prefix).catch(() => undefined);
}

/**
 * Deletes the consumer service's cached responses. Done here and not by the service worker, which can't be reached
 * from the start page or after a forced reload.
 */
export function deleteCachedResponses(): void {
  void globalThis.caches?.delete(CONSUMER_API_CACHE).catch(() => undefined);
}

/** The programs' files stay: they are needed to sign in again offline. */
async function forgetPages(prefix: string): Promise<void> {
  const names = (await caches.keys()).filter((name) => name.startsWith(prefix));
  for (const cache of await Promise.all(names.map((name) => caches.open(name)))) {
    const pages = (await cache.keys()).filter(({ url }) => !FILE.test(new URL(url).pathname));
    await Promise.all(pages.map((page) => cache.delete(page, { ignoreVary: true })));
  }
}
