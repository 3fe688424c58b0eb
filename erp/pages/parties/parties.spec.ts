import type { Page } from '@playwright/test';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { openBooks } from '../../../services/erp/books';
import { addParty, parties } from '../../../services/erp/parties';
import { tenants } from '../../../services/erp/tenants';
import type { Platform } from '../../../services/platform';

const OWNER = 'rahima@honey.example';
const CALLS = '/erp/api/org/parties';

const booksOf = ({ store }: Platform) => openBooks(store.get(tenants)[0]?.store as never, 1);
const row = (page: Page, name: string) => page.getByRole('row').filter({ hasText: name });

test('asks before adding a party with an existing name, and hides the button after a 403', async ({
  page,
  platform,
  enterErp,
}) => {
  const books = booksOf(platform);
  const partiesNamed = (name: string) =>
    [...books.get(parties).values()].filter((party) => party.name === name);
  await enterErp(OWNER, '/parties');
  await page.getByRole('button', { name: 'New Party' }).click();
  const dialog = page.getByRole('dialog', { name: 'New Party' });
  await expect(dialog.getByLabel('Name')).toBeFocused();
  // Submitted before the search for the name has started.
  await dialog.getByLabel('Name').fill('rahim  packaging ');
  await page.keyboard.press('Enter');
  const warning = dialog.getByRole('alert').filter({ hasText: 'avoid creating duplicates' });
  await expect(warning.getByRole('link', { name: 'Rahim Packaging' })).toBeVisible();
  const create = dialog.getByRole('button', { name: 'Create' });
  await expect(create).toBeDisabled();
  expect(partiesNamed('rahim  packaging')).toHaveLength(0);

  const agree = dialog.getByRole('checkbox', { name: /I understand/ });
  await agree.check();
  // Reopening the form requires a new confirmation.
  await dialog.getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('button', { name: 'New Party' }).click();
  await expect(create).toBeDisabled();
  await agree.check();
  await dialog.getByLabel('Credit limit').fill('.');
  await create.click();
  await expect(dialog.getByLabel('Credit limit')).toBeFocused();
  await dialog.getByLabel('Credit limit').fill('2500.5');
  platform.store.get(faults).add({ path: CALLS, method: 'POST', lost: true });
  await create.click();
  await expect(dialog).toBeHidden();
  expect(partiesNamed('rahim  packaging')).toMatchObject([{ roles: ['customer'], credit_limit: 25_005_000 }]);

  const refusal = { status: 403, body: { detail: 'You may not manage parties.' } };
  platform.store.get(faults).add({ path: CALLS, method: 'POST', ...refusal });
  await page.getByRole('button', { name: 'New Party' }).click();
  await dialog.getByRole('textbox', { name: 'Name' }).fill('Nobody New');
  await create.click();
  await expect(dialog).toBeHidden();
  await expect(page.getByText('You may not manage parties.')).toBeVisible();
  await expect(page.getByRole('button', { name: 'New Party' })).toHaveCount(0);
});

test('saves the payment details of a vendor, then archives and restores it', async ({
  page,
  platform,
  enterErp,
}) => {
  const vendor = [...booksOf(platform).get(parties).values()].find(
    ({ name }) => name === 'Steadfast Courier',
  );
  if (vendor) vendor.wht_tax_code = 'VDS10';
  await enterErp(OWNER, `/parties/${vendor?.id}`);
  await expect(page.getByText('No bank accounts on file')).toBeVisible();
  await page.getByRole('button', { name: 'Add Account' }).click();
  const dialog = page.getByRole('dialog', { name: 'Vendor Bank Account' });
  const beneficiary = dialog.getByLabel('Beneficiary Name');
  await beneficiary.fill('Somebody else');
  await dialog.getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('button', { name: 'Add Account' }).click();
  await expect(beneficiary).toHaveValue('Steadfast Courier');
  await dialog.getByLabel('Bank Name').fill('Shapla Bank');
  await dialog.getByLabel('Account Number').fill('110701234567');
  await dialog.getByLabel(/Routing Number/).fill('09026147');
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(dialog.getByText('9-digit BEFTN routing number')).toBeVisible();
  await dialog.getByLabel(/Routing Number/).fill(' 090261472 ');
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(row(page, '110701234567')).toContainText('Default');

  await page.getByLabel('bKash Number').fill('01711000111');
  // The saved code is shown, although the company has no such tax code.
  const code = page.getByRole('combobox', { name: /WHT Tax Code/ });
  await expect(code).toHaveValue('VDS10');
  await code.click();
  await page.getByRole('option', { name: /^VDS7 — .*\(\d+\.\d\d%\)$/ }).click();
  await page.getByRole('button', { name: 'Save Payout & WHT' }).click();
  await expect(page.getByText('Vendor payout / WHT saved')).toBeVisible();
  expect(vendor).toMatchObject({ bkash_number: '01711000111', rocket_number: null, wht_tax_code: 'VDS7' });

  await page.getByRole('button', { name: 'Archive' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Archive' }).click();
  await expect(page.getByText('nothing was deleted')).toBeVisible();
  await expect(page.getByLabel('bKash Number')).toBeDisabled();
  await page.getByRole('link', { name: 'Archive' }).click();
  await row(page, 'Steadfast Courier').getByRole('button', { name: 'Restore' }).click();
  await expect(page.getByText('Party restored')).toBeVisible();
  await expect(row(page, 'Steadfast Courier')).toHaveCount(0);
  await page.getByRole('tab', { name: 'Active' }).click();
  await expect(row(page, 'Steadfast Courier')).toBeVisible();
});

test('finds one of 3,000 parties by keyboard, without requesting all wallets', async ({
  page,
  platform,
  enterErp,
}) => {
  const books = booksOf(platform);
  for (let number = 1; number <= 3000; number++) {
    addParty(books, { name: `Shop ${number}`, roles: ['customer'], phone: `017${number}` });
  }
  let wallets = 0;
  page.on('request', (request) => {
    if (request.url().includes('/wallet')) wallets++;
  });
  await enterErp(OWNER, '/parties');
  await expect(page.getByText(/of 30\d\d Parties/)).toBeVisible();
  expect(wallets).toBeLessThanOrEqual(25);

  await page.getByPlaceholder('Search by name').focus();
  await page.keyboard.type('shop 2977');
  await expect(page.getByText(/of 1 Parties/)).toBeVisible();
  await page.keyboard.press('Tab');
  while (
    !(await row(page, 'Shop 2977')
      .getByRole('link')
      .evaluate((link) => link === document.activeElement))
  ) {
    await page.keyboard.press('Tab');
  }
  await page.keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: 'Shop 2977' })).toBeVisible();
  await page.goBack();
  await expect(page.getByPlaceholder('Search by name')).toHaveValue('shop 2977');
});
