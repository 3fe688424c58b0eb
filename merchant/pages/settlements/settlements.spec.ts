import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

const OWNER = 'rahima@honey.example';

test('a statement is uploaded once and compared; what is wrong with each line is told', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/settlements');
  const upload = page.getByRole('button', { name: 'Upload batch' });
  await page.getByRole('combobox', { name: 'Courier' }).click();
  await page.getByRole('option').first().click();
  await page.getByLabel('Batch ref').fill('SF-77');
  await page.getByLabel('Statement date').fill('20/12/2026');
  await page.getByLabel('CSV text').fill('awb_no,cod_stated,charge_stated\nSF-404,500,60\n');
  await expect(upload).toBeDisabled();
  await expect(page.getByText('Write the date as YYYY-MM-DD')).toBeVisible();
  await page.getByLabel('Statement date').fill('২০২৬-১২-২০');

  platform.store.get(faults).add({ path: '/crm/api/v1/settlements/', method: 'POST', lost: true });
  await upload.click();
  await expect(page.getByLabel('CSV text')).toHaveValue('');
  await expect(page.getByLabel('Statement date')).toHaveValue('2026-12-20');
  const row = page.getByRole('row', { name: 'SF-77' });
  await expect(row).toHaveCount(1);

  await row.getByRole('button', { name: 'Run match' }).click();
  await expect(row).toContainText('not_found 1');
  await row.getByRole('link', { name: 'SF-77' }).click();
  await expect(page.getByRole('heading', { name: 'SF-77' })).toBeVisible();
  await expect(page.getByRole('row', { name: 'SF-404' })).toContainText('not_found');
});

test('waiting sales are sent to the books', async ({ page, enterCrm }) => {
  await enterCrm(OWNER, '/accounting');
  await expect(page.getByText('erp_sync_enabled=true', { exact: false }).first()).toBeVisible();
  await page.getByRole('combobox', { name: 'Delivery status' }).click();
  await page.getByRole('option', { name: 'pending' }).click();
  await expect(page.getByRole('cell', { name: 'delivered' })).toHaveCount(0);
  await page.getByRole('button', { name: 'Dispatch pending' }).click();
  await expect(page.getByText(/^posted [1-9]/)).toBeVisible();
  await expect(page.getByText('No ACC outbox deliveries yet')).toBeVisible();
});
