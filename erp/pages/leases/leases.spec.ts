import { monthEnd, monthStart, today } from '../../../common/values/days';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

test('starts a lease, and posts its first month only once', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example', '/leases');
  const dialog = page.getByRole('dialog');
  await page.getByRole('button', { name: 'New Lease' }).click();
  await dialog.getByLabel('Name').fill('Shop in Banani');
  await dialog.getByLabel('Monthly payment').fill('15000');
  await dialog.getByLabel('Annual discount rate').fill('12.5');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByText('Start date is required')).toBeVisible();
  await dialog.getByLabel('Start date').fill(monthStart(today()));
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog).toBeHidden();
  const row = page.getByRole('row', { name: /Banani/ });
  await row.getByRole('button', { name: 'Commence' }).click();
  await expect(row.getByRole('button', { name: 'Terminate' })).toBeVisible();

  for (const isFirst of [true, false]) {
    await page.getByRole('button', { name: 'Run Amortization' }).click();
    await dialog.getByLabel('End date').fill(monthEnd(today()));
    await dialog.getByRole('button', { name: 'Run' }).click();
    await expect(page.getByText(isFirst ? /run: [1-9]\d* posted/ : 'run: 0 posted')).toBeVisible();
  }
  await row.getByRole('button', { name: 'View' }).click();
  await expect(dialog.getByText('12.5%')).toBeVisible();
  await dialog.getByRole('tab', { name: 'Schedule' }).click();
  await expect(dialog.getByRole('row').nth(1)).toContainText('Posted');
  await expect(dialog.getByRole('row').nth(2)).toContainText('Open');
});

test('the error message of a failed termination does not move the button', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/leases');
  const button = page.getByRole('row', { name: /Delivery van/ }).getByRole('button', { name: 'Terminate' });
  const position = await button.boundingBox();
  platform.store.get(faults).add({ path: '/erp/api/leases/', method: 'POST', status: 500 });
  await button.click();
  const message = page.getByText('Something went wrong at Brimvale');
  await expect(message).toBeVisible();
  expect(await button.boundingBox()).toEqual(position);

  // The next click removes the message.
  await button.click();
  await expect(message).toBeHidden();
});
