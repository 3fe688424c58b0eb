import type { Page } from '@playwright/test';

/**
 * The line breaks while the next change is answered: the service has done it, and nothing more gets through. Gives what
 * mends it.
 */
export async function breakLine(page: Page, calls: RegExp): Promise<() => Promise<void>> {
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
