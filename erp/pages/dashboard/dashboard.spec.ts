import { expect, test } from '../../../e2e/fixtures';

test('links the figures to their reports, and shows the same total in analytics', async ({
  page,
  enterErp,
}) => {
  await enterErp('rahima@honey.example');
  const cash = page.getByRole('link', { name: /^Cash & Bank Total/ });
  const total = await cash.innerText();
  await page.getByRole('link', { name: /^This Month's Net/ }).click();
  await expect(page.getByRole('heading', { name: 'Profit & Loss' })).toBeVisible();

  await page.goto('/erp/analytics');
  await expect(cash).toHaveText(total.replace(/\n/g, ''), { useInnerText: false });
  await page.getByRole('combobox', { name: 'Party' }).click();
  await page.getByRole('option').first().click();
  await expect(page.getByRole('region', { name: /^Party analytics — / })).toContainText(/\d+ Lines/);
});

test('shows the rest of the page when one part fails to load, and offers a retry', async ({
  page,
  enterErp,
}) => {
  await page.route('**/analytics/cfo-dashboard*', (route) => route.fulfill({ status: 500 }), { times: 1 });
  await enterErp('rahima@honey.example');
  const failure = page.getByRole('alert').filter({ hasText: 'Dashboard failed to load' });
  await expect(page.getByRole('link', { name: /^Total Assets/ })).toBeVisible();
  await failure.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByRole('region', { name: 'Main Accounts' })).toBeVisible();
  await expect(failure).toBeHidden();
});

test('shows a limited dashboard to users without permission for analytics', async ({ page, enterErp }) => {
  await enterErp('shirin@honey.example');
  await expect(page.getByText('Limited view')).toBeVisible();
  await expect(page.getByRole('link', { name: /^Total Assets/ })).toBeVisible();
  await expect(page.getByText('Parties with Negative Balance')).toBeVisible();
  await expect(page.getByRole('region', { name: 'Main Accounts' })).toBeHidden();
});
