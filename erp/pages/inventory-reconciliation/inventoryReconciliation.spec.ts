import { addDays, today } from '../../../common/values/days';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

test('adjusts the stock in the books to the counted quantity, and its value separately', async ({
  page,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/inventory-reconciliation');
  const row = page.getByRole('row').filter({ hasText: 'Ghee 500 g' });
  const physical = row.getByLabel('Physical Qty: Ghee 500 g');
  const [, book = ''] = await row.getByRole('cell').allInnerTexts();
  await expect(page.getByText('Inventory and GL are tied')).toBeVisible();
  await physical.fill('0');
  await expect(row.getByRole('cell', { name: `-${book}` })).toBeVisible();

  await row.getByRole('button', { name: 'Record Adjustment' }).click();
  const dialog = page.getByRole('dialog');
  await expect(dialog.getByLabel('Physical Qty')).toHaveValue('0');
  const post = dialog.getByRole('button', { name: 'Post Adjustment' });
  await dialog.getByLabel('Physical Qty').clear();
  await post.click();
  await expect(dialog.getByText('Enter the counted quantity (0 or more)')).toBeVisible();
  await expect(dialog.getByText('Select the variance account')).toBeVisible();
  await dialog.getByLabel('Physical Qty').fill('12.5');
  await dialog.getByRole('combobox', { name: 'Variance Account' }).fill('5850');
  await page.getByRole('option', { name: '5850 — Stock Differences' }).click();
  await post.click();
  await expect(page.getByText(/Adjustment posted. JE: \S+/)).toBeVisible();
  await expect(row.getByRole('cell').nth(1)).toHaveText('12.500');
  await expect(physical).toHaveValue('0');

  await row.getByRole('button', { name: 'Record Adjustment' }).click();
  await dialog.getByRole('combobox', { name: 'Adjustment Type' }).click();
  await page.getByRole('option', { name: 'Cost Only' }).click();
  await dialog.getByRole('combobox', { name: 'Variance Account' }).fill('5850');
  await page.getByRole('option', { name: '5850 — Stock Differences' }).click();
  await dialog.getByLabel('Value Delta').fill('0');
  await post.click();
  await expect(dialog.getByText('Enter the value adjustment')).toBeVisible();
  const sent = page.waitForRequest('**/cst/inventory-adjust');
  await dialog.getByLabel('Value Delta').fill('-3.25');
  await post.click();
  expect((await sent).postDataJSON()).toMatchObject({ adjustment_type: 'cost', value_delta: '-3.2500' });
  await expect(dialog).toBeHidden();
  await expect(page.getByText('Inventory and GL are tied')).toBeVisible();
});

test('a count for an earlier date keeps the stock movements after it', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example', '/inventory-reconciliation');
  const row = page.getByRole('row').filter({ hasText: 'Sundarban honey 1 kg' });
  const bookQty = async () => Number(await row.getByRole('cell').nth(1).innerText());
  const now = await bookQty();
  const day = addDays(today(), -14);
  const asOf = page.getByLabel('As Of');
  await asOf.fill(day);
  await expect(row.getByRole('cell').nth(1)).not.toHaveText(now.toFixed(3));
  const then = await bookQty();
  await row.getByLabel(/^Physical Qty/).fill(String(then - 2));
  await page.reload();
  await row.getByRole('button', { name: 'Record Adjustment' }).click();
  const dialog = page.getByRole('dialog');
  await expect(dialog.getByLabel('Entry Date')).toHaveValue(day);
  await expect(dialog.getByText('-2.000')).toBeVisible();
  await dialog.getByRole('combobox', { name: 'Variance Account' }).fill('5850');
  await page.getByRole('option', { name: '5850 — Stock Differences' }).click();
  await dialog.getByRole('button', { name: 'Post Adjustment' }).click();
  await expect(dialog).toBeHidden();
  await asOf.fill(today());
  await expect(row.getByRole('cell').nth(1)).toHaveText((now - 2).toFixed(3));
  await page.reload();
  // The count has been saved, so it isn't restored: the field shows the stock in the books.
  await expect(row.getByLabel(/^Physical Qty/)).toHaveValue(String(now - 2));
});

test('a count typed right after the date is kept while the stock of that day is loading', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/inventory-reconciliation');
  const count = page.getByLabel(/^Physical Qty/).first();
  await expect(count).toBeVisible();
  const adjust = page.getByRole('button', { name: /^Record Adjustment/ }).first();
  const asOf = page.getByLabel('As Of');
  const day = addDays(today(), -14);
  platform.store.get(faults).add({ path: '/erp/api/', method: 'GET', delay: 2000 });
  await asOf.focus();
  for (const text of [day.replaceAll('-', ''), '12']) {
    await page.keyboard.type(text);
    await page.keyboard.press('Tab');
  }
  // The loaded stock and its totals are those of another day.
  await expect(page.getByText('GL Balance')).toBeHidden();
  await expect(adjust).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(adjust).toBeEnabled();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(asOf).toHaveValue(day);
  await expect(count).toHaveValue('12');
});
