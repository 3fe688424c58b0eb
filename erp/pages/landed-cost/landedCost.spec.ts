import { addDays, today } from '../../../common/values/days';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { openBooks } from '../../../services/erp/books';
import { stock } from '../../../services/erp/stock';
import { tenants } from '../../../services/erp/tenants';

test('allocates a landed cost to the selected items once, even after a lost response', async ({
  page,
  platform,
  enterErp,
}) => {
  const { movements } = openBooks(platform.store.get(tenants)[0]?.store as never, 1).get(stock);
  const costs = () => movements.filter(({ kind }) => kind === 'cost');
  await enterErp('rahima@honey.example', '/landed-cost');
  const allocate = page.getByRole('button', { name: 'Allocate Cost' });
  await page.getByLabel('Cost Amount').fill('0');
  await allocate.click();
  await expect(page.getByText('Enter the cost amount')).toBeVisible();
  await expect(page.getByText('Select at least one inventoriable item')).toBeVisible();

  await page.getByLabel('Cost Amount').fill('900.5');
  await page.getByRole('combobox', { name: 'Cost Source Account' }).fill('1000');
  await page.getByRole('option', { name: '1000 — Cash in Hand' }).click();
  const goods = page.getByRole('combobox', { name: 'Select Inventory Items' });
  for (const name of ['Ghee 500 g', 'Sundarban honey 1 kg']) {
    await goods.fill(name);
    await page.getByRole('option', { name }).click();
  }
  await page.keyboard.press('Escape');
  const day = addDays(today(), -4);
  await page.getByLabel('Entry Date').fill(day);
  await expect(page.getByText('Total 900.50 will be allocated as follows:')).toBeVisible();
  const shares = page.getByRole('row').getByRole('cell').last();
  await expect(shares).toHaveText(/^\d+\.\d{4}$/);

  platform.store.get(faults).add({ path: '/erp/api/cst/landed-cost', method: 'POST', lost: true });
  await allocate.click();
  await expect(page.getByText(/Landed cost allocated. JE: \S+/)).toBeVisible();
  await expect(page.getByLabel('Cost Amount')).toHaveValue('');
  await expect(page.getByLabel('Entry Date')).toHaveValue(day);
  expect(costs()).toHaveLength(2);
  expect(costs().reduce((sum, { value }) => sum + value, 0)).toBe(9_005_000);

  // An identical cost that is saved meanwhile must not be mistaken for the one that never arrived.
  async function enter(memo: string) {
    await page.getByLabel('Cost Amount').fill('77');
    await page.getByRole('combobox', { name: 'Cost Source Account' }).fill('1000');
    await page.getByRole('option', { name: '1000 — Cash in Hand' }).click();
    await goods.fill('Ghee 500 g');
    await page.getByRole('option', { name: 'Ghee 500 g' }).click();
    await page.keyboard.press('Escape');
    await page.getByLabel('Memo').fill(memo);
    // Skips the table of shares.
    await page.keyboard.press('Tab');
    await page.keyboard.press('Enter');
  }
  platform.store.get(faults).add({ path: '/erp/api/cst/landed-cost', method: 'POST', cut: true });
  await enter('Boat');
  const waiting = page.getByRole('list', { name: 'Not saved yet' });
  await expect(waiting).toContainText('77 · Ghee 500 g · Boat');
  platform.store.get(faults).clear();
  await enter('Truck');
  await expect.poll(() => costs().length).toBe(3);
  await waiting.getByRole('button', { name: 'Edit' }).click();
  await allocate.click();
  await expect.poll(() => costs().length).toBe(4);
});
