import { today } from '../../../common/values/days';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { openBooks } from '../../../services/erp/books';
import { receivables } from '../../../services/erp/invoices';
import { taka } from '../../../services/erp/money';
import { partyName } from '../../../services/erp/parties';
import { tenants } from '../../../services/erp/tenants';

test('updates the open balance after a receipt and a debit note', async ({ page, platform, enterErp }) => {
  const books = openBooks(platform.store.get(tenants)[0]?.store as never, 1);
  const owing = receivables(books, today()).find(({ amount }) => amount > taka(200));
  const customer = partyName(books, owing?.party_id ?? 0) ?? '';
  await enterErp('rahima@honey.example', '/ar-ledger');
  const dialog = page.getByRole('dialog');
  await expect(page.getByRole('button', { name: 'Record receipt' })).toBeDisabled();
  await page.getByRole('combobox', { name: 'Customer' }).fill(customer);
  await page.getByRole('option', { name: customer }).click();
  const balance = page.getByText(/^Open balance:/).locator('..');
  const readBalance = async () => Number((await balance.innerText()).replace(/[^\d.]/g, ''));
  await expect.poll(readBalance).toBeGreaterThan(0);
  const before = await readBalance();

  await page.getByRole('button', { name: 'Record receipt' }).click();
  await dialog.getByLabel('Amount received').fill('0');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByText('Amount must be positive')).toBeVisible();
  await dialog.getByLabel('Amount received').fill('100.25');
  await dialog.getByRole('combobox', { name: 'Cash / bank account' }).click();
  await page.getByRole('option').first().click();
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect.poll(readBalance).toBeCloseTo(before - 100.25, 4);
  await expect(page.getByRole('row').last()).toContainText('100.25');

  await expect(dialog).toBeHidden();
  await page.getByRole('button', { name: 'Debit note' }).click();
  await dialog.getByLabel('Amount').fill('40');
  await dialog.getByLabel('Description').fill('Returned jars');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect.poll(readBalance).toBeCloseTo(before - 60.25, 4);
});

test('hides the balance of the previous customer while the next one loads', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/ar-ledger');
  const choose = async (name: string) => {
    await page.getByRole('combobox', { name: 'Customer' }).fill(name);
    await page.getByRole('option', { name }).click();
  };
  const balance = page.getByText(/^Open balance:/);
  await choose('Hotel Sea Pearl Kitchen');
  await expect(balance).toBeVisible();
  platform.store.get(faults).add({ path: '/erp/api/ar/statements', delay: 5000 });
  await choose('Agora Outlet');
  await expect(balance).toBeHidden();
  await expect(balance).toBeVisible();
});

test('a credit note waits for the customer search, also in Safari, where buttons get no focus', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/ar-ledger');
  const customer = page.getByRole('combobox', { name: 'Customer' });
  await customer.fill('Agora Outlet');
  await page.getByRole('option', { name: 'Agora Outlet' }).click();
  const note = page.getByRole('button', { name: 'Credit note' });
  await expect(note).toBeEnabled();
  await page.evaluate(() =>
    addEventListener('click', () => (document.activeElement as HTMLElement).blur(), true),
  );
  platform.store.get(faults).add({ path: '/erp/api/org/parties', delay: 2000, times: 2 });
  // Only the service can search by e-mail address.
  await customer.fill('accounts2@shops');
  await note.click();
  await expect(page.getByRole('dialog', { name: 'Credit note' })).toBeVisible();
  await expect(customer).toHaveValue(/^Green Valley/);
});
