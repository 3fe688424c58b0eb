import type { Page } from '@playwright/test';

/**
 * Breaks the connection during the next change: the service processes it, but its response and all further requests
 * get lost. Returns a function that restores the connection.
 */
export async function breakConnection(page: Page, calls: RegExp): Promise<() => Promise<void>> {
  let isDown = false;
  await page.route(calls, async (route) => {
    if (isDown) return route.abort();
    if (route.request().method() === 'GET') return route.continue();
    isDown = true;
    await route.fetch();
    return route.abort();
  });
  return () => page.unroute(calls);
}
