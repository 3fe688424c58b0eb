import { expect, issueCrmLoginCode, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { logins } from '../../../services/core/logins';

const OWNER = 'rahima@honey.example';

test('finds an order by its invoice and a customer by phone', async ({ page, platform, enterCrm }) => {
  await enterCrm(OWNER);
  await page.getByRole('button', { name: 'Search' }).click();
  const search = page.getByPlaceholder('Search orders…');
  // The page behind it may request orders, too.
  platform.store.get(faults).add({ path: '/crm/api/v1/orders/', status: 500, times: 20 });
  await search.fill('INV-0209');
  await expect(page.getByRole('search').getByRole('alert')).toContainText('Something went wrong at Brimvale');
  await expect(page.getByText('No orders found')).toBeHidden();
  platform.store.get(faults).clear();

  await search.fill('INV-020901');
  await expect(page.getByRole('option')).toHaveText('#INV-020901 · Nusrat Jahan');
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/\/crm\/orders\/\d+$/);
  const found = page.url();

  await page.getByRole('button', { name: 'Search' }).click();
  await search.fill('+880 1711-000001');
  await expect(page.getByText('Contact: #1 — Nusrat Jahan')).toBeVisible();
  // The list stays open during a slow click.
  await page.getByRole('row', { name: 'INV-019068' }).click({ delay: 400 });
  await expect(page).not.toHaveURL(found);
  // The search closes, but keeps its text for the next time.
  await expect(search).toBeHidden();
  await page.getByRole('button', { name: 'Search', exact: true }).hover();
  await expect(search).toHaveValue('+880 1711-000001');
  // The field has opened on hover, so it receives the click that was meant for the button.
  await page.mouse.down();
  await page.mouse.up();
  await expect(search).toBeFocused();
  await page.getByRole('main').getByRole('link', { name: 'Back' }).click();
  await expect(page).toHaveURL(found);
});

test('scrolls to the top on a new page, but not when a filter changes', async ({ page, enterCrm }) => {
  await enterCrm(OWNER, '/orders?workflow=raw');
  const tabs = page.getByTestId('header-tabs');
  const content = page.getByRole('main');
  const scrolled = () => content.evaluate((main) => main.scrollTop);
  await expect(content.getByRole('row').nth(5)).toBeVisible();
  await content.evaluate((main) => {
    main.append(Object.assign(document.createElement('div'), { style: 'height: 3000px' }));
    main.scrollTo(0, 200);
  });
  // A real click would first scroll to the button.
  await content.getByRole('button', { name: 'Unassigned' }).dispatchEvent('click');
  await expect(page).toHaveURL(/unassigned/);
  expect(await scrolled()).toBe(200);
  await tabs.getByRole('link', { name: 'Approved Orders' }).click();
  await expect.poll(scrolled).toBe(0);
});

test('logging out removes all stored user data, even if the request fails', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/orders?q=01711000001');
  await page.goto('/crm/contacts');
  platform.store.get(faults).add({ path: '/crm/api/v1/auth/logout/', cut: true });
  await page.getByRole('button', { name: 'My Account' }).click();
  await page.getByRole('button', { name: 'Log out' }).click();
  await expect(page).toHaveURL(/\/crm\/login\?logout=1$/);
  const kept = await page.evaluate(async () => {
    const caught = await Promise.all(
      (await caches.keys()).map(async (name) => (await caches.open(name)).keys()),
    );
    return [...Object.entries(localStorage).flat(), ...caught.flat().map(({ url }) => url)];
  });
  expect(kept.filter((text) => /token|01711000001/.test(text))).toEqual([]);
  const nextPage = () => page.evaluate(() => history.state?.usr ?? null);
  expect(await nextPage()).toBeNull();
  await page.goBack();
  await expect(page).toHaveURL(/\/crm\/login$/);
  expect(await nextPage()).toBeNull();
});

test('logging out of the CRM in the phone app also logs out of the app', async ({ page, platform }) => {
  await page.goto(`${platform.phoneOrigin}/merchant/index.html?code=${issueCrmLoginCode(platform, OWNER)}`);
  await page.getByRole('button', { name: 'My Account' }).click();
  // A session that ends during sign-out must not sign the user in again.
  await page.route('**/auth/logout/', async (route) => {
    platform.store.get(logins).end(() => true);
    await route.continue();
  });
  const startPage = page.waitForRequest(/\/index\.html\?/);
  await page.getByRole('button', { name: 'Log out' }).click();
  expect((await startPage).url()).toBe(`${platform.phoneOrigin}/index.html?logout=1`);
  await expect(page.getByRole('heading', { name: 'Welcome back' })).toBeVisible();
});
