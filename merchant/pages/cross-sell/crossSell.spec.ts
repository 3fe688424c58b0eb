import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

const OWNER = 'rahima@honey.example';

test('a commission is approved once after a lost response, and a double click does not pay it', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/cross-sell');
  await page.getByRole('button', { name: /^Arif Hossain \d/ }).click();
  await page.locator('tbody tr').first().locator('td').nth(1).click();
  const drawer = page.getByRole('dialog');
  const approve = drawer.getByRole('button', { name: 'Approve' }).first();
  const pay = drawer.getByRole('button', { name: 'Mark paid' });
  const payable = await pay.count();
  platform.store
    .get(faults)
    .add({ path: '/crm/api/v1/orders/cross-sell/commissions/', method: 'PATCH', lost: true });
  const requests: unknown[] = [];
  page.on('request', (request) => request.method() === 'PATCH' && requests.push(request.postDataJSON()));
  await approve.click();
  // Approved, but the response was lost: the row is refetched, without an error or a second request.
  await expect(pay).toHaveCount(payable + 1);
  // After the change of status, the second click of a double click hits a remounted button.
  for (const button of await pay.all()) await button.dispatchEvent('click', { detail: 2 });
  await expect(drawer.getByRole('alert')).toBeHidden();
  expect(requests).toEqual([{ status: 'approved' }]);
});

test('a rate for one employee is saved for them, even if submitted before the names have loaded', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER);
  let releaseRequest: () => void = () => undefined;
  const isTyped = new Promise<void>((resolve) => {
    releaseRequest = resolve;
  });
  await page.route(/\/users\/directory\//, async (route) => {
    await isTyped;
    await route.continue();
  });
  await page.goto('/crm/incomplete-conversion-commission');
  const product = page.getByRole('combobox', { name: 'Product' });
  await product.click();
  await page.getByRole('option').first().click();
  await page.getByRole('combobox', { name: 'Employee (optional' }).fill('arif');
  await page.getByLabel('Flat commission').fill('37');
  await page.keyboard.press('Enter');
  releaseRequest();
  await expect(page.getByRole('row', { name: /37/ })).toContainText('Arif');
  await expect(product).toHaveValue('');
});

test('commission rates can be added and deactivated, and a refused rate keeps its type', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/incomplete-conversion-commission');
  const product = page.getByRole('combobox', { name: 'Product' });
  await product.click();
  await page.getByRole('option').first().click();
  await page.getByLabel('Flat commission').fill('35');
  await page.keyboard.press('Enter');
  // The form is ready for the next rate.
  await expect(product).toHaveValue('');
  await expect(product).toBeFocused();
  const row = page.getByRole('row', { name: /Default 35/ });
  await row.getByRole('button', { name: 'Deactivate' }).click();
  await expect(row).toContainText('Inactive');

  // A refused rate keeps its own type, whatever is selected for the next one.
  const path = '/crm/api/v1/incomplete-conversion-rates/';
  platform.store.get(faults).add({ path, method: 'POST', status: 400, times: 1 });
  await product.click();
  await page.getByRole('option').first().click();
  await page.getByLabel('Flat commission').fill('36');
  await page.keyboard.press('Enter');
  const edit = page.getByRole('list', { name: 'Not saved yet' }).getByRole('button', { name: 'Edit' });
  await expect(edit).toBeVisible();
  const type = page.getByRole('combobox', { name: 'Type' }).first();
  await type.click();
  await page.getByRole('option', { name: 'Upsell' }).click();
  await edit.click();
  await expect(type).toHaveValue('Incomplete conversion');
  await page.keyboard.press('Control+Enter');
  await expect(type).toHaveValue('Upsell');
  await type.click();
  await page.getByRole('option', { name: 'Incomplete conversion' }).click();
  await expect(page.getByRole('row', { name: /Default 36/ })).toBeVisible();

  const report = page.getByRole('region', { name: 'Commission report' });
  const groupBy = async (name: string) => {
    await page.getByRole('combobox', { name: 'Commission report' }).click();
    await page.getByRole('option', { name, exact: true }).click();
  };
  await groupBy('Date only');
  await expect(report.getByRole('columnheader')).toHaveCount(2);
  await groupBy('Order');
  await expect(report.getByRole('row', { name: /#\d+/ }).first()).toBeVisible();
  await expect(report.getByText('Default', { exact: true })).toHaveCount(0);
});

test('a commission that was adjusted after a return can be approved again', async ({ page, enterCrm }) => {
  await enterCrm(OWNER, '/incomplete-conversion-commission');
  const rows = page.getByRole('region', { name: 'Commission rows' });
  await rows.getByRole('combobox', { name: 'Status' }).click();
  await page.getByRole('option', { name: 'Adjusted (return)' }).click();
  const first = rows.getByRole('row').filter({ hasText: 'Adjusted (return)' }).first();
  const order = await first.getByRole('cell').first().innerText();
  await first.getByRole('button', { name: 'Approve' }).click();
  await expect(rows.getByText(order, { exact: true })).toBeHidden();
  await expect(rows.getByRole('alert')).toBeHidden();
});
