import { today } from '../../../../common/values/days';
import { expect, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';

const OWNER = 'rahima@honey.example';

test('ad spend is saved once after a lost response and included in the net profit', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/analytics/net-profit');
  const adSpend = page.getByRole('row', { name: /^Ad spend/ }).getByRole('cell');
  await expect(adSpend).toBeVisible();
  const before = Number(await adSpend.innerText());

  await page.getByRole('link', { name: 'Ad spend' }).click();
  await page.getByLabel('Spend date').fill(today());
  await page.getByLabel('Amount').fill('777');
  platform.store.get(faults).add({ path: '/crm/api/v1/accounting/ad-spend/', method: 'POST', lost: true });
  await page.getByRole('button', { name: 'Save entry' }).click();
  await expect(page.getByLabel('Amount')).toHaveValue('');
  await page.getByRole('link', { name: 'Net profit' }).click();
  await expect.poll(async () => Number(await adSpend.innerText())).toBe(before + 777);

  // The amount should have been 77. Entries can't be edited, so a negative one corrects it.
  await page.getByRole('link', { name: 'Ad spend' }).click();
  await page.getByLabel('Spend date').fill(today());
  await page.getByLabel('Amount').fill('-700');
  await page.getByRole('button', { name: 'Save entry' }).click();
  await expect(page.getByLabel('Amount')).toHaveValue('');
  await page.getByRole('link', { name: 'Net profit' }).click();
  await expect.poll(async () => Number(await adSpend.innerText())).toBe(before + 77);
});

test('a report can be downloaded and scheduled by email', async ({ page, enterCrm }) => {
  await enterCrm(OWNER, '/reports/classic');
  await page.getByRole('combobox', { name: 'Report' }).first().click();
  await page.getByRole('option', { name: 'Courier' }).click();
  const [file] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('button', { name: 'Download' }).click(),
  ]);
  expect(file.suggestedFilename()).toContain('profit');

  await page.getByRole('textbox', { name: 'Recipients' }).fill('a@shop.example, ,b@shop.example');
  await page.getByRole('button', { name: 'Add schedule' }).click();
  const row = page.getByRole('row', { name: /a@shop.example, b@shop.example/ });
  await row.getByRole('button', { name: 'Send test now' }).click();
  await expect(row).toContainText('ok');
});
