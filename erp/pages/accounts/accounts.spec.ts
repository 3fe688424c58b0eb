import { addDays, today } from '../../../common/values/days';
import { breakConnection } from '../../../e2e/breakConnection';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { accountByCode, accounts } from '../../../services/erp/accounts';
import { openBooks } from '../../../services/erp/books';
import { post } from '../../../services/erp/journal';
import { tenants } from '../../../services/erp/tenants';

test('adds an account once after a lost response, and finds it by its Bengali name', async ({
  page,
  platform,
  enterErp,
}) => {
  const books = openBooks(platform.store.get(tenants)[0]?.store as never, 1);
  await enterErp('rahima@honey.example', '/accounts');
  await expect(page.getByRole('row', { name: /bKash Merchant/ })).toContainText('Mobile Wallets');

  await page.getByRole('button', { name: 'New Account' }).click();
  const dialog = page.getByRole('dialog', { name: 'New Account' });
  await expect(dialog.getByLabel('Code')).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(dialog.getByText('Code is required')).toBeVisible();
  await dialog.getByLabel('Code').fill(' 1000 ');
  await dialog.getByLabel('Currency').fill('bd');
  await dialog.getByLabel('Name (EN)').fill('Counter till');
  await dialog.getByLabel('Name (BN)').fill('কাউন্টারের ক্যাশ');
  await dialog.getByRole('combobox', { name: 'Kind' }).click();
  await page.getByRole('option', { name: 'Cash' }).click();
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByText('Use three letters').first()).toBeVisible();
  await dialog.getByLabel('Currency').fill('bdt');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByText('There is an account 1000 already.').first()).toBeVisible();
  await dialog.getByLabel('Code').fill('1010');
  platform.store.get(faults).add({ path: '/erp/api/coa/accounts', method: 'POST', lost: true });
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog).toBeHidden();
  expect([...books.get(accounts).values()].filter(({ code }) => code === '1010')).toMatchObject([
    { name: 'Counter till', kind: 'cash', currency_code: 'BDT' },
  ]);

  const search = page.getByPlaceholder('Search by code or name');
  await search.fill('কাউন্টার');
  await expect(page.getByRole('row')).toHaveCount(2);
  await expect(page.getByRole('row', { name: /Counter till/ })).toContainText('1010');
  await search.fill('no such account');
  await expect(page.getByText('No accounts match')).toBeVisible();
  await page.getByRole('button', { name: 'Clear filters' }).first().click();
  await expect(page.getByRole('row', { name: /Cash in Hand/ })).toBeVisible();
});

test('the second click after a lost response reports that the first one created the account', async ({
  page,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/accounts');
  await page.getByRole('button', { name: 'New Account' }).click();
  const dialog = page.getByRole('dialog', { name: 'New Account' });
  await dialog.getByLabel('Code').fill('1010');
  await dialog.getByLabel('Name (EN)').fill('Till');
  const restoreConnection = await breakConnection(page, /\/coa\/accounts/);
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByText('cannot be reached')).toBeVisible();
  await restoreConnection();
  await dialog.getByLabel('Name (EN)').fill('Counter till');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(page.getByText('saved at your first press')).toBeVisible();
  await expect(dialog).toBeHidden();
  await expect(page.getByText('Account created')).toBeHidden();
});

test('a 403 hides the button for new accounts and explains the missing permission', async ({
  page,
  enterErp,
}) => {
  await enterErp('shirin@honey.example', '/accounts');
  await page.getByRole('button', { name: 'New Account' }).click();
  const dialog = page.getByRole('dialog', { name: 'New Account' });
  await dialog.getByLabel('Code').fill('1010');
  await dialog.getByLabel('Name (EN)').fill('Counter till');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByRole('alert')).toBeVisible();
  await dialog.getByRole('button', { name: 'Cancel' }).click();
  await expect(page.getByText('You need permission to create accounts.')).toBeVisible();
  await expect(page.getByRole('button', { name: 'New Account' })).toHaveCount(0);
});

test('the ledger of an account closes with the listed balance, without future entries', async ({
  page,
  platform,
  enterErp,
}) => {
  const books = openBooks(platform.store.get(tenants)[0]?.store as never, 1);
  const [cash = 0, bank = 0] = ['1000', '1100'].map((code) => accountByCode(books, code)?.id);
  const sides = [
    { account_id: cash, amount: 1_230_000 },
    { account_id: bank, amount: -1_230_000 },
  ];
  post(books, sides, { type: 'test', id: null, date: addDays(today(), 1), memo: 'Tomorrow' });
  await enterErp('rahima@honey.example', '/accounts');
  const account = page.getByRole('row', { name: /Cash in Hand/ });
  const balance = /[\d.]+(?= *BDT|$)/.exec((await account.textContent()) ?? '')?.[0];
  await account.getByRole('link').click();
  await expect(page.getByText(/^Closing:/)).toHaveText(`Closing: ${balance}`);
});
