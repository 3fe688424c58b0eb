import { collectErrors, expect, fillSignIn, test } from '../../e2e/fixtures';
import { faults } from '../../services/core/faults';
import { SAMPLE_MFA_CODE } from '../../services/people';

test('returns to the requested page after login, switches companies and logs out of all tabs', async ({
  page,
  context,
}) => {
  const errors = collectErrors(page);
  await page.goto('/erp/entries?quick=custom');
  await fillSignIn(page, 'rahima@honey.example');
  await expect(page).toHaveURL(/\/erp\/entries\?quick=custom$/);

  await page.getByRole('navigation').hover();
  await page.getByRole('button', { name: /Sundarban Honey House/ }).click();
  await page.getByRole('menuitem', { name: /Mouchak Packaging/ }).click();
  await expect(page.getByRole('button', { name: /Mouchak Packaging/ })).toBeVisible();
  await expect(page.getByText('Cartons', { exact: true }).first()).toBeVisible();
  expect(errors).toEqual([]);

  const otherTab = await context.newPage();
  await otherTab.goto('/erp/invoices');
  await otherTab.getByRole('button', { name: 'My Account' }).waitFor();
  // Each tab keeps its company, also after a reload.
  await otherTab.getByRole('navigation').hover();
  await otherTab.getByRole('button', { name: /Mouchak Packaging/ }).click();
  await otherTab.getByRole('menuitem', { name: /Sundarban Honey House/ }).click();
  await expect(otherTab.getByRole('button', { name: /Sundarban Honey House/ })).toBeVisible();
  await page.reload();
  await expect(page.getByText('Cartons', { exact: true }).first()).toBeVisible();
  await page.getByRole('button', { name: 'My Account' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Log out' }).click();
  await expect(page).toHaveURL(/\/erp\/auth\?logout=1$/);
  await expect(otherTab.getByRole('button', { name: 'Log in' })).toBeVisible();
  await page.goto('/erp/entries');
  await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
});

test('an ERP-only login works with a second factor after a wrong password', async ({ page }) => {
  await page.goto('/erp/auth');
  await fillSignIn(page, 'jahid@honey.example', 'wrong');
  await expect(page.getByRole('alert')).toContainText('Wrong email or password.');
  await fillSignIn(page, 'jahid@honey.example');
  await page.getByLabel('2FA code').fill(SAMPLE_MFA_CODE);
  await page.keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: 'Dashboard' })).toBeVisible();
});

test('redirects a user whose password has to be changed to the security settings', async ({ page }) => {
  await page.goto('/erp/auth');
  await fillSignIn(page, 'reset@honey.example');
  await expect(page).toHaveURL(/\/account\/settings\/security$/);
});

test('shows where to link the product when the platform account is not linked yet', async ({ page }) => {
  await page.goto('/erp/auth');
  await fillSignIn(page, 'mitu@honey.example');
  await page.getByLabel('2FA code').fill(SAMPLE_MFA_CODE);
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toContainText('This product is not linked to your account.');
  await page.getByRole('link', { name: 'My Apps' }).click();
  await expect(page).toHaveURL(/\/account\/products\/erp$/);
});

test('does not report a wrong password while the account service is unavailable', async ({
  page,
  platform,
}) => {
  await page.goto('/erp/auth');
  platform.store.get(faults).add({ path: '/api/auth/login', status: 503 });
  await fillSignIn(page, 'rahima@honey.example', 'known to the account service alone');
  await expect(page.getByRole('alert')).toBeVisible();
  await expect(page.getByRole('alert')).not.toContainText('Wrong');
});

test('marks the current menu item, also on the page of a single record', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example', '/invoices/3');
  await page.getByRole('navigation').hover();
  const menu = page.getByRole('navigation');
  await expect(menu.getByRole('link', { name: 'Invoicing', exact: true })).toHaveAttribute(
    'aria-current',
    'page',
  );
  await expect(menu.locator('[aria-current=page]')).toHaveCount(1);
});

test('opens a new company at once, even if the list of companies loads slowly', async ({
  page,
  enterErp,
  platform,
}) => {
  await enterErp('rahima@honey.example');
  const menu = page.getByRole('navigation');
  await menu.hover();
  await menu.getByRole('button', { name: /Sundarban Honey House/ }).click();
  await page.getByRole('menuitem', { name: 'Create company' }).click();
  await page.getByLabel('Company name').fill('Beeswax Candles');
  platform.store.get(faults).add({ path: '/erp/api/org/companies', method: 'GET', delay: 2000, times: 3 });
  await page.keyboard.press('Enter');
  await expect(page.getByText('Company created: Beeswax Candles')).toBeVisible();
  await menu.hover();
  await expect(menu.getByRole('button', { name: /Beeswax Candles/ })).toBeVisible();
});

test('does not retry a 403 for the companies, and lets the user log out', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example');
  const asked: string[] = [];
  await page.route('**/org/companies?active=1', (route) => {
    asked.push(route.request().url());
    return route.fulfill({ status: 403, json: { detail: 'Not allowed.' } });
  });
  await page.goto('/erp/entries');
  await expect(page.getByRole('alert').filter({ hasText: 'No companies' })).toBeVisible();
  await page.waitForLoadState('networkidle');
  expect(asked).toHaveLength(1);
  // By keyboard, as the column of icons becomes the full menu on hover.
  await page.getByRole('navigation').getByRole('button', { name: 'Log out' }).press('Enter');
  await expect(page).toHaveURL(/\/erp\/auth/);
});

test('a user with an unverified email gets a link to verify it', async ({ page }) => {
  await page.goto('/erp/auth');
  await fillSignIn(page, 'unverified@brimvale.example');
  await expect(page.getByRole('alert')).toContainText('verify your email');
  await page.getByRole('link', { name: 'Verify email' }).click();
  await expect(page.getByLabel('Email')).toHaveValue('unverified@brimvale.example');
});

test('offers a retry when a language fails to load, also after a reload', async ({ page, context }) => {
  await page.goto('/erp/auth');
  await context.route('**/locales/bn/auth.json', (route) => route.abort());
  await page.getByRole('button', { name: 'Language' }).click();
  await page.getByRole('menuitem', { name: 'বাংলা' }).click();
  const failure = page.getByRole('alert').filter({ hasText: 'বাংলা' });
  await expect(failure).toBeVisible();
  await page.reload();
  await expect(failure).toBeVisible();
  await expect(page.getByRole('button', { name: 'Log in', exact: true })).toBeVisible();
  await context.unroute('**/locales/bn/auth.json');
  await failure.getByRole('button', { name: 'আবার চেষ্টা' }).click();
  await expect(page.getByRole('button', { name: 'লগইন করুন' })).toBeVisible();
  await expect(failure).toBeHidden();
});
