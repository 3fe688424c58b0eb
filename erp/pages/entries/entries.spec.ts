import type { Locator, Page } from '@playwright/test';
import { addDays } from '../../../common/values/days';
import { breakConnection } from '../../../e2e/breakConnection';
import { expect, fillSignIn, test } from '../../../e2e/fixtures';
import { accountLogins } from '../../../services/core/accountLogins';
import { faults } from '../../../services/core/faults';
import { logins } from '../../../services/core/logins';
import { openBooks } from '../../../services/erp/books';
import { addParty } from '../../../services/erp/parties';
import { tenants } from '../../../services/erp/tenants';

const OWNER = 'rahima@honey.example';

// They would serve the chunk that one of the tests blocks.
test.use({ serviceWorkers: 'block' });

/** Types part of a name into the focused field, and selects the first match. */
async function pick(page: Page, text: string, found: string | RegExp) {
  await page.keyboard.type(text);
  await expect(page.getByRole('option').first()).toContainText(found);
  await page.keyboard.press('Enter');
}

test('adds several expenses by keyboard, without duplicates after a lost response', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp(OWNER, '/entries/new');
  const amount = page.getByLabel('Amount (BDT)');
  await expect(amount).toBeFocused();
  await page.keyboard.type('4250');
  await page.keyboard.press('Tab');
  await pick(page, 'couri', 'Courier Charges');
  const party = page.getByRole('combobox', { name: 'Party (optional)' });
  for (let tab = 0; tab < 8 && !(await party.evaluate((one) => one === document.activeElement)); tab++) {
    await page.keyboard.press('Tab');
  }
  await pick(page, 'jamal', 'Jamal Uddin');
  await expect(party).toHaveValue(/Jamal Uddin/);

  platform.store.get(faults).add({ path: '/erp/api/entries/', method: 'POST', lost: true, times: 2 });
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert').filter({ hasText: 'cannot be reached' })).toBeVisible();
  await page.getByRole('button', { name: 'Edit', exact: true }).click();
  await expect(amount).toHaveValue('4250');
  await page.getByLabel('Description').fill('To the bank');
  await party.press('Enter');
  await expect(page.getByText('saved at your first press')).toBeVisible();
  await expect(page.getByText('Entry posted')).toBeHidden();
  await expect(amount).toBeFocused();
  await expect(amount).toHaveValue('');
  await expect(party).toHaveValue('');
  await expect(page.getByRole('combobox', { name: 'Category' })).toHaveValue('Courier Charges');

  await page.keyboard.type('0');
  await page.keyboard.press('Enter');
  await page.keyboard.type('0.5');
  // What is typed before the response belongs to the next entry, and the fields don't move.
  const position = await amount.boundingBox();
  platform.store.get(faults).add({ path: '/erp/api/entries/', method: 'POST', delay: 2000 });
  await page.getByRole('button', { name: 'Save & add another' }).click();
  await expect(page.getByText('Not posted yet: 0.5')).toBeVisible();
  expect(await amount.boundingBox()).toEqual(position);
  await page.keyboard.type('98765', { delay: 300 });
  await expect(page.getByText('Entry posted')).toBeVisible();
  await expect(amount).toHaveValue('98765');
  // More than the account holds: the entry waits with the reason, and only asks for a lender when it is edited.
  const waiting = page.getByRole('list', { name: 'Not posted yet' });
  await page.keyboard.press('Enter');
  await page.keyboard.type('5');
  await expect(waiting).toContainText(/98765 .*Choose a party that lends the rest/s);
  await expect(amount).toHaveValue('5');
  await amount.fill('');
  await waiting.getByRole('button', { name: 'Edit' }).last().press('Enter');
  const lending = page.getByRole('dialog', { name: 'Cash Shortfall (Rule 8)' });
  await lending.getByRole('button', { name: 'Cancel' }).click();
  await expect(amount).toHaveValue('98765');
  await amount.fill('75');
  platform.store.get(faults).add({ path: '/erp/api/entries/', method: 'POST', delay: 1000 });
  await page.keyboard.press('Enter');
  // Like phone keyboards, which insert text without key events.
  await expect(amount).toHaveValue('');
  await page.keyboard.insertText('1E+03');
  await expect(amount).toHaveValue('1E+03');
  await page.keyboard.press('Control+Enter');
  // Invalid amounts wait in the list too, and aren't replaced by the next one.
  await expect(waiting).toContainText(/^.*0 .*greater than zero.*1E\+03 .*Enter a valid amount/s);
  await waiting.getByRole('button', { name: 'Edit' }).last().press('Enter');
  // A notification doesn't close while the mouse is over it.
  await page.mouse.move(0, 0);
  await page.keyboard.type('1000');
  await page.keyboard.press('Enter');
  // By keyboard too, as the last entry's notification may open under the mouse and catch the click.
  await waiting.getByRole('button', { name: 'Edit' }).press('Enter');
  await expect(amount).toHaveValue('0');
  await amount.click();
  await page.keyboard.type('0.25');
  await page.getByRole('button', { name: 'Post Entry' }).click();
  await expect(page).toHaveURL(/\/erp\/entries$/);
  await page.locator('label', { hasText: 'Today' }).click();
  await expect(page.getByRole('row').nth(1)).toContainText('−0.25');
  await expect(page.getByRole('row').filter({ hasText: 'Jamal Uddin' })).toHaveCount(1);
});

test('keeps an entry with an unknown name in the queue when the user types on', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp(OWNER, '/entries/new');
  const [amount, category, party, description] = [
    'Amount (BDT)',
    'Category',
    'Party (optional)',
    'Description',
  ].map((name) => page.getByLabel(name)) as [Locator, Locator, Locator, Locator];
  const waiting = page.getByRole('list', { name: 'Not posted yet' }).getByRole('listitem');
  async function type(field: Locator, text: string) {
    await field.focus();
    await page.keyboard.type(text);
  }

  await type(amount, '501');
  await type(category, 'nothing');
  await type(description, 'One');
  await page.keyboard.press('Enter');
  await expect(amount).toBeFocused();
  // The default category must not replace the unknown one, neither here nor in the next entry.
  await type(amount, '502');
  await page.keyboard.press('Enter');
  await expect(waiting).toContainText([/501 .*nothing: No categories found/s, /502 .*Select a category/s]);
  await waiting.first().getByRole('button', { name: 'Edit' }).click();
  await expect(category).toHaveValue('');
  await expect(description).toHaveValue('One');
  await type(category, 'rent');
  await page.keyboard.press('Tab');
  await description.focus();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Entry posted')).toBeVisible();
  await expect(waiting).toHaveCount(1);

  // The search finds several parties: the date and amount typed next must not end up in the party's field.
  platform.store.get(faults).add({ path: '/erp/api/org/parties', method: 'GET', delay: 1000, times: 2 });
  await type(amount, '505');
  await type(party, 'ra');
  await type(description, 'Five');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('combobox', { name: 'Party (optional)' })).toHaveValue(/Rahim/);
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.type('20261220');
  await page.keyboard.press('Tab');
  await page.keyboard.type('506');
  await expect(waiting.last()).toContainText('505');
  await expect(page.getByLabel('Date')).toHaveValue('2026-12-20');
  await expect(amount).toHaveValue('506');
  await amount.fill('');

  // Continues before the search has finished: parties that the page has already loaded are found without it.
  platform.store.get(faults).add({ path: '/erp/api/org/parties', method: 'GET', delay: 8000, times: 9 });
  await type(amount, '507');
  await type(category, 'rent');
  await type(party, 'jamal');
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await type(amount, '503');
  await expect(waiting.filter({ hasText: '507' })).toHaveCount(0);
  await type(category, 'rent');
  await type(party, 'accounts5@shops');
  await type(description, 'Three');
  await page.keyboard.press('Enter');
  await page.keyboard.type('504');
  await expect(waiting.last()).toContainText(/503 .*accounts5@shops: /s);
  await expect(amount).toHaveValue('504');
  await expect(description).toHaveValue('');
  // The party gets the focus, as the entry would be posted without one.
  await waiting.filter({ hasText: '503' }).getByRole('button', { name: 'Edit' }).click();
  await expect(party).toBeFocused();
});

test('finds a party that another user has just added, next to one with a similar name', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp(OWNER, '/entries/new');
  const party = page.getByRole('combobox', { name: 'Party' });
  await expect(party).toBeVisible();
  const books = openBooks(platform.store.get(tenants)[0]?.store as never, 1);
  addParty(books, { name: 'Jamal', roles: ['vendor'] });
  await party.focus();
  await page.keyboard.type('jama');
  await expect(page.getByRole('option')).toHaveCount(2);
  await page.keyboard.type('l');
  await page.keyboard.press('Tab');
  await expect(party).toHaveValue('Jamal');
});

test('posts queued entries one by one, and a failed one does not block the others', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp(OWNER, '/entries/new');
  const amount = page.getByLabel('Amount (BDT)');
  const waiting = page.getByRole('list', { name: 'Not posted yet' });
  await expect(amount).toBeFocused();
  const sent: string[] = [];
  page.on('request', (request) => {
    if (request.method() !== 'POST' || !request.url().endsWith('/entries/')) return;
    const { amount, entry_date, description } = request.postDataJSON();
    sent.push(`${Number(amount)} ${entry_date} ${description}`.trim());
  });
  const failNextEntry = (fault: { lost?: boolean; status?: number; times?: number }) =>
    platform.store.get(faults).add({ path: '/erp/api/entries/', method: 'POST', delay: 500, ...fault });
  async function type(...slips: string[]) {
    for (const slip of slips) {
      await page.keyboard.type(slip);
      await page.keyboard.press('Enter');
    }
  }
  const today = await page.getByLabel('Date').inputValue();
  const day = addDays(today, -1);

  failNextEntry({ times: 2 });
  failNextEntry({ lost: true, times: 2 });
  failNextEntry({ times: 2 });
  await type('1011');
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.type(day.replaceAll('-', ''));
  await page.keyboard.press('Tab');
  await type('1022', '1033', '1033');
  await page.keyboard.type('1044');
  await page.getByLabel('Description').focus();
  await type('V7');
  await expect
    .poll(() => sent)
    .toEqual([`1011 ${today}`, `1022 ${day}`, ...Array(3).fill(`1033 ${day}`), `1044 ${day} V7`]);
  await expect(waiting.getByRole('listitem')).toHaveCount(1);
  await expect(waiting).toContainText(/1033 .*cannot be reached/s);

  // The entry in progress waits in the list while the other one is edited.
  await page.keyboard.type('1055');
  await waiting.getByRole('button', { name: 'Edit' }).click();
  await expect(amount).toHaveValue('1033');
  await page.keyboard.press('Enter');
  await expect(amount).toHaveValue('');
  await waiting.getByRole('button', { name: 'Edit' }).click();
  await expect(amount).toHaveValue('1055');
  await expect(page.getByText('Not posted yet')).toBeHidden();
  // This was the last entry typed, so its category is the default for the next one.
  const category = page.getByRole('combobox', { name: 'Category' });
  await category.focus();
  await pick(page, 'couri', 'Courier Charges');

  // The list survives opening another page, and a new login.
  failNextEntry({ status: 500 });
  await amount.press('Enter');
  await expect(amount).toHaveValue('');
  await expect(category).toHaveValue('Courier Charges');
  await waiting.getByRole('button', { name: 'Edit' }).click();
  await page.getByRole('link', { name: 'Cancel' }).click();
  await page.getByRole('link', { name: 'New Entry' }).first().click();
  await expect(waiting).toContainText(/1055 .*Something went wrong/s);
  // A pending request would notice the ended login while typing.
  await page.waitForLoadState('networkidle');
  platform.store.get(logins).end(() => true);
  platform.store.get(accountLogins).end(() => true);
  await type('1066');
  await fillSignIn(page, OWNER);
  await expect(waiting).toContainText(/1055 .*Something went wrong.*1066/s);
  await type('1077');
  await waiting.getByRole('button', { name: 'Edit' }).first().click();
  await expect(page.getByLabel('Date')).toHaveValue(day);
  await page.keyboard.press('Enter');
  await expect(waiting.getByRole('listitem')).toHaveCount(1);
  await expect(page.getByLabel('Date')).toHaveValue(today);
  await waiting.getByRole('button', { name: 'Edit' }).click();
  await page.getByRole('button', { name: 'Post Entry' }).click();
  await expect(page).toHaveURL(/\/erp\/entries(\?|$)/);
  const typed = { amount_min: '1011', amount_max: '1077', date_from: day, date_to: today };
  await page.goto(`/erp/entries?${new URLSearchParams({ quick: 'custom', ...typed })}`);
  await expect(page.getByRole('row').filter({ hasText: '−1055' })).toHaveCount(1);
  await expect(page.getByRole('row').filter({ hasText: '−1066' })).toHaveCount(1);
  await expect(page.getByRole('row').filter({ hasText: '−1077' })).toHaveCount(1);
  await expect(page.getByRole('row').filter({ hasText: '−1033' })).toHaveCount(2);
});

test('does not post a queued entry after the user has switched companies', async ({ page, enterErp }) => {
  await enterErp(OWNER, '/entries/new');
  const sent: string[] = [];
  let continueRequest: () => void = () => undefined;
  const isOpened = new Promise<void>((resolve) => {
    continueRequest = resolve;
  });
  await page.route(/\/api\/entries\/$/, async (route) => {
    const { amount, company_id } = route.request().postDataJSON();
    sent.push(`${Number(amount)} in ${company_id}`);
    await isOpened;
    await route.continue();
  });
  await expect(page.getByLabel('Amount (BDT)')).toBeFocused();
  await page.keyboard.type('11');
  await page.keyboard.press('Enter');
  await page.keyboard.type('12');
  await page.keyboard.press('Enter');
  const open = async (company: string, next: string) => {
    await page.getByRole('navigation').hover();
    await page.getByRole('button', { name: company }).click();
    await page.getByRole('menuitem', { name: next }).click();
    await expect(page.getByRole('button', { name: next })).toBeVisible();
  };
  await open('Sundarban Honey House', 'Mouchak Packaging');
  continueRequest();
  await expect(page.getByText('New Entry: 12')).toBeVisible();
  await open('Mouchak Packaging', 'Sundarban Honey House');
  await expect(page.getByRole('list', { name: 'Not posted yet' })).toContainText('12 ·');
  expect(sent).toEqual(['11 in 1']);
});

test('asks before a logout with unposted entries, and hides them afterwards', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp(OWNER, '/entries/new');
  const amount = page.getByLabel('Amount (BDT)');
  // A rejected entry that the user has cancelled doesn't count.
  platform.store.get(faults).add({ path: '/erp/api/entries/', method: 'POST', status: 500 });
  await amount.fill('1099');
  await page.getByRole('button', { name: 'Post Entry' }).click();
  await expect(page.getByRole('alert')).toContainText('Something went wrong');
  // Returns to the form before the list has loaded.
  await page.getByRole('link', { name: 'Cancel' }).evaluate((cancel: HTMLElement) => {
    cancel.click();
    document.querySelector<HTMLElement>('header a[href="/erp/entries/new"]')?.click();
  });
  await expect(amount).toHaveValue('');
  await expect(page.getByText('Not posted yet')).toBeHidden();

  platform.store.get(faults).add({ path: '/erp/api/entries/', method: 'POST', status: 500, delay: 1500 });
  await expect(amount).toBeFocused();
  await page.keyboard.type('1088');
  await page.keyboard.press('Enter');
  await page.getByRole('link', { name: 'Cancel' }).click();
  await expect(page.getByText('New Entry: 1088')).toBeVisible();
  await page.getByRole('button', { name: 'My Account' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Log out' }).click();
  const asking = page.getByRole('dialog', { name: 'Not saved yet' });
  await expect(asking).toContainText('1088');
  await asking.getByRole('button', { name: 'Log out' }).click();
  await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
  await expect(page.getByText('1088')).toHaveCount(0, { timeout: 1000 });
});

test('posts an entry submitted before the lists have loaded, and does not restore it later', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp(OWNER, '/parties');
  for (const list of ['accounts', 'categories']) {
    platform.store.get(faults).add({ path: `/erp/api/coa/${list}`, delay: 2000, times: 2 });
  }
  const nextPage = '**/assets/EntriesPage-*';
  await page.route(nextPage, () => {});
  await page.goto('/erp/entries/new');
  const amount = page.getByLabel('Amount (BDT)');
  await expect(amount).toBeFocused();
  await page.keyboard.type('1,250.50');
  await page.keyboard.press('Enter');
  await page.keyboard.type('350');
  await expect(page.getByText('Entry posted')).toBeVisible();
  await expect(amount).toHaveValue('350');
  await page.getByRole('button', { name: 'Post Entry' }).click();
  await expect(page).toHaveURL(/\/erp\/entries$/);
  // Going back before the list has loaded opens an empty form.
  await page.goBack();
  await expect(amount).toHaveValue('');
  await amount.fill('450');
  await page.getByRole('button', { name: 'Post Entry' }).click();
  await expect(page).toHaveURL(/\/erp\/entries$/);
  await expect(amount).toBeVisible();
  await page.unroute(nextPage);
  await page.reload();
  for (const [index, posted] of ['−450', '−350', '−1250.5'].entries())
    await expect(page.getByRole('row').nth(index + 1)).toContainText(posted);
  await page.getByRole('link', { name: 'New Entry' }).first().click();
  await expect(amount).toHaveValue('');
});

test('asks for a lender and whether to register an asset before sending a large purchase', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp(OWNER);
  const sent: unknown[] = [];
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().endsWith('/entries/')) sent.push(request.postDataJSON());
  });
  // The default category, which loads late, must not replace the one that was typed.
  platform.store.get(faults).add({ path: '/erp/api/coa/categories', delay: 2000 });
  await page.getByRole('link', { name: 'New Entry' }).click();
  await expect(page.getByLabel('Amount (BDT)')).toBeFocused();
  await page.keyboard.type('900000');
  await page.keyboard.press('Tab');
  await pick(page, 'equip', 'সরঞ্জাম');
  await page.getByLabel('Description').fill('Filling machine');
  // After Enter, the questions are only asked when the entry is edited again.
  await page.keyboard.press('Enter');
  const waiting = page.getByRole('list', { name: 'Not posted yet' });
  await expect(waiting).toContainText(/900000 .*Register as asset\?/s);
  await waiting.getByRole('button', { name: 'Edit' }).click();
  const lending = page.getByRole('dialog', { name: 'Cash Shortfall (Rule 8)' });
  await lending.getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('button', { name: 'Post Entry' }).click();

  await expect(lending.getByRole('button', { name: 'Post with Loan' })).toBeDisabled();
  await lending.getByRole('combobox', { name: 'Lender Party' }).click();
  await pick(page, 'jamal', 'Jamal Uddin');
  await expect(lending.getByRole('button', { name: 'Post with Loan' })).toBeEnabled();
  await page.keyboard.press('Enter');

  const registering = page.getByRole('dialog', { name: 'Register as asset?' });
  await expect(registering.getByLabel('Asset name')).toHaveValue('Filling machine');
  expect(sent).toEqual([]);
  await registering.getByLabel('Useful life (months)').fill('');
  await registering.getByRole('button', { name: 'Yes — register' }).click();
  await expect(registering.getByText('At least 1 month')).toBeVisible();
  await registering.getByLabel('Useful life (months)').fill('60');
  await registering.getByRole('button', { name: 'Yes — register' }).click();
  await expect(page.getByText(/Entry posted \+ Asset #\d+/)).toBeVisible();
  expect(sent).toEqual([
    expect.objectContaining({
      lender_party_id: expect.any(Number),
      register_asset: expect.objectContaining({
        name: 'Filling machine',
        life_months: 60,
        salvage: '0.0000',
      }),
    }),
  ]);

  const loan = page.getByRole('row').filter({ hasText: 'Covers a cash shortfall' }).first();
  await expect(loan.getByRole('link', { name: 'Edit' })).toHaveCount(0);
  await loan.getByRole('link', { name: 'View' }).click();
  await page.waitForURL(/\/entries\/\d+$/);
  await page.goto(`${page.url()}/edit`);
  await expect(page.getByRole('alert')).toContainText('Loans are settled under Cash Integrity');
});

test('typing after a click replaces the selected category', async ({ page, enterErp }) => {
  await enterErp(OWNER, '/entries/new');
  const category = page.getByRole('combobox', { name: 'Category' });
  await expect(category).not.toHaveValue('');
  for (const key of ['Shift+Tab', 'Tab']) {
    await page.getByLabel('Amount (BDT)').focus();
    // After Tab, the category's name is already selected.
    await page.keyboard.press(key);
    await category.click();
    await page.keyboard.type('rent');
    await expect(category).toHaveValue('rent');
    await page.keyboard.press('Escape');
  }
});

test('adds a missing category from the entry form', async ({ page, enterErp }) => {
  await enterErp(OWNER, '/entries/new');
  await page.locator('label', { hasText: 'Income' }).click();
  await page.getByLabel('Amount (BDT)').fill('900');
  await page.getByRole('button', { name: '+ Add category' }).click();
  const dialog = page.getByRole('dialog', { name: 'New Category' });
  await dialog.getByLabel('Name (EN)').fill('Old cartons');
  await page.keyboard.press('Enter');
  await expect(dialog).toBeHidden();
  await expect(page.getByRole('combobox', { name: 'Category' })).toHaveValue('Old cartons');
  await expect(page.getByText('Entry posted')).toHaveCount(0);
  await page.getByRole('button', { name: 'Post Entry' }).click();
  await expect(page.getByRole('row').filter({ hasText: 'Old cartons' })).toContainText('+900');
});

test('an edited transfer stays a transfer, and its history shows the previous version', async ({
  page,
  enterErp,
}) => {
  await enterErp(OWNER, '/entries?quick=custom&amount_min=80000');
  const transfer = page.getByRole('row', { name: /bKash to City Bank.*\+80000/ }).first();
  await transfer.getByRole('link', { name: 'Edit' }).click();
  await expect(page.getByLabel('Amount (BDT)')).toBeFocused();
  await page.keyboard.type('80500');
  await page.getByLabel('Description').fill('Wallet to the bank');
  await page.getByLabel('Reason for edit').fill('Clearer words');
  await page.getByRole('button', { name: 'Save (reversal + repost)' }).click();
  await expect(page).toHaveURL(/\/erp\/entries\?quick=custom&amount_min=80000$/);

  const edited = page.getByRole('row').filter({ hasText: 'Wallet to the bank' });
  await expect(edited).toContainText('+80500');
  await edited.getByRole('button', { name: 'Version history: v2' }).click();
  await expect(page.getByRole('dialog')).toContainText('80000 · bKash to City Bank');
  await expect(page.getByRole('dialog')).toContainText('Reason: Clearer words');
  await page.keyboard.press('Escape');

  await edited.getByRole('link', { name: 'View' }).click();
  await expect(page.getByRole('region', { name: 'Accounting splits' })).toContainText(
    /Source.*80500.*Destination.*80500/s,
  );
});

test('rejects an edit if another user has changed the entry meanwhile', async ({ page, enterErp }) => {
  await enterErp(OWNER, '/entries?quick=custom&amount_min=80000');
  const edit = page.getByRole('row').filter({ hasText: 'bKash to City Bank' }).first();
  await edit.getByRole('link', { name: 'Edit' }).click();
  await expect(page.getByLabel('Description')).toHaveValue('bKash to City Bank');
  const colleague = await page.context().newPage();
  await colleague.goto(page.url());
  for (const [editor, words] of [
    [colleague, 'Wallet to the bank'],
    [page, 'Savings'],
  ] as const) {
    await editor.getByLabel('Description').fill(words);
    await editor.getByLabel('Reason for edit').fill('Clearer words');
    await editor.getByRole('button', { name: 'Save (reversal + repost)' }).click();
  }
  const refusal = page.getByText('Somebody else has changed this entry');
  await expect(refusal).toBeVisible();
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(refusal).toBeHidden();
  await expect(page.getByLabel('Description')).toHaveValue('Wallet to the bank');
  // Fields that nobody else has changed keep the typed text.
  await expect(page.getByLabel('Reason for edit')).toHaveValue('Clearer words');
});

test('saves corrections made after an edit whose response was lost', async ({ page, enterErp }) => {
  await enterErp(OWNER, '/entries?quick=custom&amount_min=80000');
  const edit = page.getByRole('row').filter({ hasText: 'bKash to City Bank' }).first();
  await edit.getByRole('link', { name: 'Edit' }).click();
  const save = page.getByRole('button', { name: 'Save (reversal + repost)' });
  await page.getByLabel('Amount (BDT)').fill('81000');
  const restoreConnection = await breakConnection(page, /\/entries\//);
  await save.click();
  await expect(page.getByText('cannot be reached').first()).toBeVisible();
  await restoreConnection();
  await page.getByLabel('Description').fill('Wallet to the bank');
  await save.click();
  await expect(page.getByRole('row', { name: /Wallet to the bank.*81000/ })).toContainText('v3');
});

test('splits the cost of an expense across projects when the weights sum to 100', async ({
  page,
  enterErp,
}) => {
  await enterErp(OWNER, '/entries?quick=custom');
  await page.getByRole('combobox', { name: 'Category' }).fill('Other Expenses');
  await page.keyboard.press('Enter');
  const expense = page.getByRole('row').filter({ hasText: 'Tea and snacks' }).first();
  await expense.getByRole('link', { name: 'Edit' }).click();
  await page.getByRole('button', { name: /Split cost across projects/ }).click();
  const dialog = page.getByRole('dialog', { name: 'Split Cost Across Projects' });
  await dialog.getByRole('combobox', { name: 'Method' }).click();
  await page.getByRole('option', { name: 'Ratio (sums to 100)' }).click();
  await dialog.getByRole('combobox', { name: 'Projects (≥2)' }).click();
  await page.getByRole('option', { name: 'Winter honey fair' }).click();
  await page.getByRole('option', { name: 'New shop in Uttara' }).click();
  await dialog.getByLabel('Weight % — Winter honey fair').fill('33.3');
  await dialog.getByLabel('Weight % — New shop in Uttara').fill('66');
  await dialog.getByRole('button', { name: 'Post Allocation' }).click();
  await expect(page.getByText('Weights must sum to 100 (currently 99.3)')).toBeVisible();
  await dialog.getByLabel('Weight % — New shop in Uttara').fill('66.7');
  await dialog.getByRole('button', { name: 'Post Allocation' }).click();
  await expect(page.getByText(/Allocation JE #\d+/)).toBeVisible();
  await expect(dialog).toBeHidden();
});

test('applies a saved default filter when the list opens, and deletes it', async ({ page, enterErp }) => {
  await enterErp(OWNER, '/entries');
  await page.getByLabel('Amount ≥').fill('50000');
  await expect(page).toHaveURL(/amount_min=50000/);
  await page.getByRole('button', { name: 'Save filter' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(dialog.getByText('Name is required')).toBeVisible();
  await dialog.getByLabel('Name').fill('Large ones');
  await dialog.getByText('Default').click();
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(dialog).toBeHidden();

  await page.goto('/erp/');
  await page.goto('/erp/entries');
  await expect(page.getByLabel('Amount ≥')).toHaveValue('50000');
  await page.getByRole('button', { name: 'Clear filters' }).click();

  // Going back from an entry restores the list.
  for (const goBack of [
    () => page.goBack(),
    () => page.getByRole('link', { name: 'Back', exact: true }).click(),
  ]) {
    await page.getByRole('link', { name: 'View' }).first().click();
    await expect(page.getByText(/^Transaction #/)).toBeVisible();
    await goBack();
    await expect(page.getByRole('button', { name: 'Large ones', exact: true })).toBeVisible();
    await expect(page.getByLabel('Amount ≥')).toHaveValue('');
  }
  await page.getByRole('button', { name: 'Large ones', exact: true }).click();
  await expect(page).toHaveURL(/amount_min=50000/);
  await page.getByRole('button', { name: 'Delete: Large ones' }).click();
  await expect(page.getByText('Large ones')).toBeHidden();
});
