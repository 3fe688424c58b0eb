/*
 * Checks in a real browser that the portal recovers from crashing pages, lost connections,
 * replaced files and a rotated screen. Each test signs in or opens the login page, causes one kind
 * of failure through a prepared answer, a blocked request or the offline mode, and then goes on as
 * a user would. Counting load events tells a recovery within the page from a full reload.
 */
import { enterPortal, NUSRAT } from '../../e2e/consumer';
import { expect, test } from '../../e2e/fixtures';
import { faults } from '../../services/core/faults';

// A service worker would serve the files from its cache.
test.use({ serviceWorkers: 'block' });

test('the menu still works when a page crashes, and "Retry" loads the page with fresh data', async ({
  page,
  platform,
}) => {
  // The status is 200, so the request itself succeeds, and the null line_items makes the page fail
  // while it renders.
  const broken = { status: 200, body: { id: 2029001, order_number: 'INV-1', line_items: null } };
  platform.store.get(faults).add({ path: '/customer/api/v1/orders/2029001/', ...broken });
  await enterPortal(page, platform, NUSRAT, '/orders/2029001');
  const failure = page.getByTestId('page-failure');
  await expect(failure).toContainText('This page could not be shown.');
  // Otherwise the phone app would open the broken page at every start.
  expect(await page.evaluate(() => localStorage.getItem('consumer.last_route'))).toBeNull();
  await page.getByRole('link', { name: 'Orders', exact: true }).click();
  await expect(page.getByRole('heading', { name: 'My orders' })).toBeVisible();
  // The failure has to be on screen again after going back, because Retry is clicked there.
  await page.goBack();
  await failure.getByRole('button', { name: 'Retry' }).click();
  // This number differs from INV-1 in the broken answer, which proves that Retry fetched the order
  // again.
  await expect(page.getByRole('heading', { name: 'INV-020290' })).toBeVisible();

  // The encoded slash makes the id decode to "../auth/me"; it has to end as an unknown order and
  // not as a request to another path.
  await page.goto('/customer/orders/..%2Fauth%2Fme');
  await expect(page.getByText('Order not found.')).toBeVisible();
});

test('a page that failed to load opens after reconnecting, or with the files of a new deployment', async ({
  page,
  platform,
  context,
}) => {
  await enterPortal(page, platform, NUSRAT);
  // Lets the requests of the start page finish, so that going offline affects only the page opened
  // next.
  await page.waitForLoadState('networkidle');
  const loads: string[] = [];
  page.on('load', () => loads.push(page.url()));
  await context.setOffline(true);
  await page.getByRole('link', { name: 'Account', exact: true }).click();
  const failure = page.getByTestId('page-failure');
  await expect(failure).toContainText('This could not be loaded.');
  await context.setOffline(false);
  await failure.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByRole('heading', { name: 'My numbers' })).toBeVisible();
  // Retry had to load the page's files without reloading the document.
  expect(loads).toEqual([]);

  // After a deployment the old chunks are gone, and index.html refers to new ones.
  await page.route('**/assets/CompanyPage-*', (route) => route.fulfill({ status: 404 }), { times: 2 });
  // Gives the entry files other names than those the running page has loaded, which is how a new
  // deployment looks to it.
  await page.route('**/customer/index.html', async (route) => {
    const newer = (await (await route.fetch()).text()).replace(/assets\/index-/g, 'assets/index-newer-');
    await route.fulfill({ body: newer, contentType: 'text/html' });
  });
  await page.getByRole('link', { name: 'Orders', exact: true }).click();
  await page.getByRole('main').getByRole('link').first().click();
  // Needs the CompanyPage chunk, whose first two requests get a 404.
  await page.getByTestId('order-company-link').click();
  await expect(page.getByRole('button', { name: 'Report this company' })).toBeVisible();
  expect(loads).toHaveLength(1);
});

test('a page’s script is requested again when loading it fails', async ({ page, platform }) => {
  await enterPortal(page, platform, NUSRAT, '/account');
  // Only the first request is aborted, so the heading below can appear only after a second one.
  await page.route('**/assets/offlinePages-*.js', (route) => route.abort(), { times: 1 });
  await page.getByRole('link', { name: 'Orders', exact: true }).click();
  await expect(page.getByRole('heading', { name: 'My orders' })).toBeVisible();
});

test('reloads once when a script or stylesheet fails to load, and then shows an error message', async ({
  page,
  platform,
}) => {
  const heading = page.getByRole('heading', { name: 'Brimvale', exact: true });
  // Two aborts cover the first load and the automatic reload; the last pattern matches script and
  // stylesheet, hence four.
  for (const [file, times] of [
    ['**/customer/assets/index-*.js', 2],
    ['**/customer/assets/index-*.css', 2],
    ['**/customer/assets/index-*', 4],
  ] as const) {
    await page.route(file, (route) => route.abort(), { times });
    await page.goto(`${platform.origin}/customer/login`);
    await page.getByRole('alert').getByRole('button', { name: 'Reload page' }).click();
    await expect(heading).toHaveCSS('font-family', /^Inter/);
    // Each round has to start without what the previous one left in the session.
    await page.evaluate(() => sessionStorage.clear());
  }
});

test('rotating a tablet closes the open menu', async ({ page, platform }) => {
  await page.setViewportSize({ width: 700, height: 1000 });
  await enterPortal(page, platform, NUSRAT);
  await page.getByLabel('Open navigation').click();
  await page.setViewportSize({ width: 1000, height: 700 });
  // The layout makes the content inert while the drawer is open, so this click succeeds only once
  // it has closed.
  await page
    .getByRole('main')
    .getByRole('link', { name: /INV-020290/ })
    .click();
  await expect(page.getByTestId('order-timeline')).toBeVisible();
});
