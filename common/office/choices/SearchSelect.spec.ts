import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

const MART = 'Shapla Mini Mart · 01910444321';
const VALLEY = 'Green Valley Super Shop, Uttara · 01910144321';

test('selects the typed match on click, Enter, Tab or Escape, and keeps text without a match', async ({
  page,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/entries/new');
  const party = page.getByRole('combobox', { name: 'Party' });
  for (const [typed, way, taken] of [
    ['green', 'a click', VALLEY],
    ['shapla', 'Enter', MART],
    [MART, 'Enter', MART],
    [' ', 'Enter', MART],
    // By the e-mail address, which no choice shows.
    ['accounts2@', 'Tab', VALLEY],
    ['shapla', 'Escape', VALLEY],
    ['nobody knows', 'Tab', 'nobody knows'],
    ['', 'Tab', ''],
  ] as const) {
    // The first click selects the name, so that typing replaces it.
    await party.click();
    await page.keyboard.type(typed);
    if (typed === '') await page.keyboard.press('Backspace');
    if (way === 'a click') await page.getByRole('heading', { name: 'New Entry' }).click();
    else await page.keyboard.press(way);
    await expect(party, `${typed}, ${way}`).toHaveValue(taken);
    await page.keyboard.press('Tab');
  }
});

test('does not submit the previous choice if the typed text has no match', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example', '/entries/new');
  await page.getByLabel('Amount (BDT)').fill('10');
  const category = page.getByRole('combobox', { name: 'Category', exact: true });
  await category.fill('garbage');
  await page.getByRole('button', { name: 'Post Entry' }).click();
  await expect(category).toBeFocused();
  await expect(category).toHaveValue('garbage');
  await page.getByRole('button', { name: '+ Add category' }).click();
  const form = page.getByRole('dialog');
  await form.getByLabel('Name (EN)').fill('Garbage');
  await form.getByRole('button', { name: 'Create' }).click();
  await expect(category).toHaveValue('Garbage');
});

test('a button stays in place when it is clicked after a search without a match', async ({
  page,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/settlements');
  const party = page.getByRole('combobox', { name: 'Party' });
  await party.fill('green');
  await party.press('Enter');
  await expect(party).toHaveValue(VALLEY);
  await party.fill('nobody knows');
  await expect(page.getByText('No parties found')).toBeVisible();
  await page.getByRole('button', { name: 'Calculate Draft' }).click();
  await expect(party).toBeFocused();
});

test('Enter and arrow keys control the open list, and Enter during IME composition is ignored', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/entries/new');
  const party = page.getByRole('combobox', { name: 'Party' });
  platform.store.get(faults).add({ path: '/erp/api/org/parties', delay: 2000 });
  await party.fill('accounts5@');
  await party.press('Enter');
  // Typing on cancels the pending choice.
  await party.fill('accounts2@');
  await expect(page.getByRole('option', { name: VALLEY })).toHaveAttribute('data-combobox-selected');
  await expect(party).toHaveValue('accounts2@');
  await party.fill('01910');
  const first = page.getByRole('option').first();
  await expect(first).toHaveAttribute('data-combobox-selected');
  await party.press('ArrowDown');
  const second = page.getByRole('option', { name: VALLEY });
  await expect(second).toHaveAttribute('data-combobox-selected');
  await party.dispatchEvent('keydown', { key: 'Enter', isComposing: true });
  // Browsers fire the same event when another window becomes active: the text stays.
  await party.dispatchEvent('focusout');
  await expect(party).toHaveValue('01910');
  await party.press('Enter');
  await expect(party).toHaveValue(VALLEY);

  await party.fill('nobody knows');
  await expect(page.getByText('No parties found')).toBeVisible();
  await party.press('Control+Enter');
  await expect(party).toHaveValue('nobody knows');
  await expect(page.getByText('Amount is required')).toBeHidden();
});

test('a filter is applied by Enter or a click, not by leaving the field with Tab', async ({
  page,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/entries');
  const category = page.getByRole('combobox', { name: 'Category' });
  await category.fill('rent');
  await expect(page.getByRole('option').first()).toHaveAttribute('data-combobox-selected');
  await category.press('Tab');
  await expect(category).toHaveValue('');
  await category.fill('nothing like that');
  await category.press('Enter');
  await expect(category).toHaveAttribute('aria-expanded', 'true');
  await category.fill('rent');
  await category.press('Enter');
  await expect(page).toHaveURL(/category_id=/);
});

test('a form submitted during a search is sent once the name is found, unless the user types on', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/entries/new');
  const party = page.getByRole('combobox', { name: 'Party' });
  const amount = page.getByLabel('Amount (BDT)');
  // Several, as the list is read anew after each entry.
  const slow = () => platform.store.get(faults).add({ path: '/erp/api/org/parties', delay: 3000, times: 4 });
  await amount.fill('10');
  slow();
  // Only the service can search by e-mail address.
  await party.fill('accounts2@shops');
  await party.press('Enter');
  await party.press('Enter');
  // Enter adds another, as it does at other times.
  await expect(amount).toHaveValue('');
  await expect(page).toHaveURL(/new$/);

  await amount.fill('11');
  slow();
  await party.fill('accounts5@shops');
  await party.press('Tab');
  await page.getByRole('button', { name: 'Post Entry' }).click();
  await amount.fill('12');
  await page.keyboard.press('Tab');
  await expect(party).toHaveValue(MART);
  await expect(amount).toHaveValue('12');
  platform.store.get(faults).clear();

  await party.fill('nobody knows');
  await party.press('Tab');
  await page.getByRole('button', { name: 'Post Entry' }).click();
  await expect(party).toBeFocused();
  await party.fill('green');
  await party.press('Tab');
  await page.getByRole('button', { name: 'Post Entry' }).click();
  const entries = page.getByRole('row').filter({ hasText: 'Green Valley' });
  await expect(entries.filter({ hasText: '12' }).first()).toBeVisible();
  await expect(entries.filter({ hasText: '10' }).first()).toBeVisible();
});

test('shows the first of several matches before the form can be submitted', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/entries/new');
  const party = page.getByRole('combobox', { name: 'Party' });
  await page.getByLabel('Amount (BDT)').fill('10');
  platform.store.get(faults).add({ path: '/erp/api/org/parties', delay: 2000, times: 2 });
  await party.fill('rahim');
  await page.getByRole('button', { name: 'Post Entry' }).click();
  await expect(party).toHaveValue(/Rahim Packaging/);
  await expect(party).toBeFocused();
  await page.getByRole('button', { name: 'Post Entry' }).click();
  await expect(page).toHaveURL(/entries$/);
});

test('Enter right after Tab does not submit one of several matches that the user has not seen', async ({
  page,
  enterErp,
}) => {
  await page.clock.install();
  await enterErp('rahima@honey.example', '/entries/new');
  const party = page.getByRole('combobox', { name: 'Party' });
  await page.getByLabel('Amount (BDT)').fill('10');
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 10_000);
  await party.fill('rahim');
  const answer = page.waitForResponse(/parties\?.*q=rahim/);
  await party.press('Tab');
  await answer;
  await page.clock.runFor(300);
  await page.keyboard.press('Enter');
  await page.clock.resume();
  await expect(party).toHaveValue(/Rahim Packaging/);
  await expect(party).toBeFocused();
});

test('submits with the clicked button, also in Safari, which does not focus buttons', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/entries/new');
  await page.evaluate(() =>
    addEventListener('click', () => (document.activeElement as HTMLElement).blur(), true),
  );
  await page.getByLabel('Amount (BDT)').fill('10');
  platform.store.get(faults).add({ path: '/erp/api/org/parties', delay: 2000, times: 2 });
  await page.getByRole('combobox', { name: 'Party' }).fill('accounts2@shops');
  await page.getByRole('button', { name: 'Post Entry' }).click();
  await expect(page).toHaveURL(/entries$/);
});

test('one response resolves the typed text in several fields', async ({ page, platform, enterErp }) => {
  platform.store.get(faults).add({ path: '/erp/api/coa/accounts', delay: 6000 });
  await enterErp('rahima@honey.example', '/reports/designer');
  await page.getByRole('button', { name: 'New layout' }).click();
  const form = page.getByRole('dialog');
  const accounts = form.getByRole('combobox', { name: 'Account' });
  for (const [place, code] of ['1000', '1100'].entries()) {
    await form.getByRole('button', { name: 'Account' }).click();
    await accounts.nth(place).fill(code);
    await accounts.nth(place).press('Tab');
  }
  await expect(accounts.nth(0)).toHaveValue('1000 — Cash in Hand');
  await expect(accounts.nth(1)).toHaveValue('1100 — City Bank — Current');
});

test('text typed while the list is loading replaces the default choice', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example');
  platform.store.get(faults).add({ path: '/erp/api/coa/accounts', delay: 6000 });
  await page.goto('/erp/ap?tab=payments');
  const account = page.getByRole('combobox', { name: 'Cash / Bank Account' });
  await account.fill('1000');
  await account.press('Tab');
  await expect(account).toHaveValue(/^1000 — /);
});

test('shows a party that is found after Tab, and restores it when a search has no result', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/analytics');
  const party = page.getByRole('combobox', { name: 'Party' });
  for (const typed of ['accounts2@', 'nobody knows']) {
    platform.store.get(faults).add({ path: '/erp/api/org/parties', delay: 3000, times: 2 });
    await party.fill(typed);
    await party.press('Tab');
    await expect(party, typed).toHaveValue(VALLEY);
  }
});

test('a filter applies a match that is found only after Enter was pressed', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm('rahima@honey.example', '/inventory');
  await page.getByRole('button', { name: 'History', exact: true }).click();
  const product = page.getByRole('combobox', { name: 'Product' });
  platform.store.get(faults).add({ path: '/crm/api/v1/inventory/products', delay: 3000 });
  await product.fill('hny-com');
  await product.press('Enter');
  await product.press('Tab');
  await expect(product).toHaveValue(/^HNY-COM/);
});

test('a multi-select adds each typed name, and typing it again does not remove it', async ({
  page,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/consolidation');
  await page.getByRole('button', { name: 'New Group' }).click();
  const form = page.getByRole('dialog');
  const companies = form.getByRole('combobox', { name: 'Companies' });
  for (const [typed, key] of [
    ['sun', 'Tab'],
    ['mouchak', 'Enter'],
    ['sun', 'Tab'],
  ] as const) {
    await companies.pressSequentially(typed);
    await companies.press(key);
  }
  const names = [/^Sundarban Honey House/, /^Mouchak Packaging/];
  await expect(form.locator('.mantine-Pill-root')).toHaveText(names);
  await companies.press('Backspace');
  await expect(form.locator('.mantine-Pill-root')).toHaveText(names.slice(0, 1));
});
