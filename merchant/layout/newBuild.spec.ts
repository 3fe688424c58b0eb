import type { Route } from '@playwright/test';
import { expect, test } from '../../e2e/fixtures';

// A service worker would serve the files from its cache.
test.use({ serviceWorkers: 'block' });

test('a dialog that failed to load is loaded again by the next click', async ({ page, enterCrm }) => {
  await enterCrm('rahima@honey.example', '/orders');
  await page.route('**/assets/StatusSettings-*', (route) => route.abort(), { times: 2 });
  const button = page.getByRole('button', { name: 'Status settings' });
  await button.click();
  await expect(page.getByRole('dialog')).toContainText('This could not be loaded.');
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  await button.click();
  await expect(page.getByRole('dialog', { name: 'Status settings' })).toBeVisible();
});

test('"Retry" reloads the whole page if the browser has cached a failed import', async ({
  page,
  enterCrm,
}) => {
  let isBlocked = true;
  await page.route('**/assets/CrossSellPage-*', (route) => (isBlocked ? route.abort() : route.continue()));
  await enterCrm('rahima@honey.example');
  await page.getByRole('link', { name: 'Cross-selling' }).click();
  const retry = page.getByRole('button', { name: 'Retry' });
  await retry.waitFor();
  page.on('request', (request) => {
    if (request.isNavigationRequest()) isBlocked = false;
  });
  await retry.click();
  await expect(page.getByRole('button', { name: 'Net commission' })).toBeVisible();
});

const abortRequest = (route: Route) => route.abort();
/** What Firefox makes of a download that was interrupted halfway. */
const truncateResponse = (route: Route) =>
  route.fulfill({ body: 'const half = {', contentType: 'text/javascript' });
for (const [damage, ending, breakResponse] of [
  ['without its first script', 'js', abortRequest],
  ['with half of its first script', 'js', truncateResponse],
  ['without its first styles', 'css', abortRequest],
] as const) {
  test(`reloads a page that arrives ${damage}`, async ({ page, enterCrm }) => {
    await enterCrm('rahima@honey.example');
    let loads = 0;
    page.on('request', (request) => {
      if (request.isNavigationRequest()) loads += 1;
    });
    await page.route(`**/assets/index-*.${ending}`, breakResponse, { times: 1 });
    await page.goto('/crm/cross-sell');
    await expect.poll(() => loads).toBe(2);
    await expect(page.getByRole('button', { name: 'Net commission' })).toBeVisible();
    expect(loads).toBe(2);
  });
}

test('a click on "Save" while the next page is loading does not save again', async ({ page, enterCrm }) => {
  await enterCrm('rahima@honey.example', '/contacts/new');
  await page.getByLabel('Full name').fill('Salma Begum');
  let saves = 0;
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().endsWith('/contacts/')) saves += 1;
  });
  const save = page.getByRole('button', { name: 'Save' });
  await page.route('**/assets/ContactDetailPage-*.js', async (route) => {
    await save.click({ force: true });
    await route.continue();
  });
  await save.click();
  await expect(page.getByRole('heading', { name: 'Salma Begum' })).toBeVisible();
  expect(saves).toBe(1);
});

test('after a deployment, a dialog offers to reload, and a new page reloads by itself', async ({
  page,
  enterCrm,
}) => {
  await enterCrm('rahima@honey.example', '/orders');
  const row = page.getByRole('checkbox').nth(1);
  await row.waitFor();
  const loads: string[] = [];
  page.on('load', () => loads.push(page.url()));
  // As after a deployment: the old files are gone, and the page refers to new ones.
  await page.route('**/merchant/assets/**', (route) => route.fulfill({ status: 404 }));
  await page.route('**/merchant/index.html', async (route) => {
    const newer = (await (await route.fetch()).text()).replace(/assets\/index-/g, 'assets/index-newer-');
    await route.fulfill({ body: newer, contentType: 'text/html' });
  });
  await row.click();
  await page.getByRole('button', { name: 'Print', exact: true }).click();
  const dialog = page.getByRole('dialog');
  await expect(dialog).toContainText('Brimvale has been updated.');
  expect(loads).toEqual([]);
  await page.unroute('**/merchant/assets/**');
  await dialog.getByRole('button', { name: 'Reload page' }).click();
  await expect.poll(() => loads.length).toBe(1);

  await page.route('**/assets/ProductsPage-*', (route) => route.fulfill({ status: 404 }), { times: 2 });
  await page.evaluate(() => {
    history.pushState({}, '', '/crm/products');
    dispatchEvent(new PopStateEvent('popstate'));
  });
  await expect.poll(() => loads.length).toBe(2);
  await expect(page.getByRole('heading', { name: 'Products' })).toBeVisible();
});
