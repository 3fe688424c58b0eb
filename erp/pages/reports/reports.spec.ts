import type { Page } from '@playwright/test';
import { monthStart, today } from '../../../common/values/days';
import { expect, test } from '../../../e2e/fixtures';
import { accountFor, addAccount } from '../../../services/erp/accounts';
import { openBooks } from '../../../services/erp/books';
import { post } from '../../../services/erp/journal';
import { generalLedger } from '../../../services/erp/reports';
import { tenants } from '../../../services/erp/tenants';
import type { Platform } from '../../../services/platform';

const OWNER = 'rahima@honey.example';

function booksOf({ store }: Platform) {
  const [tenant] = store.get(tenants);
  if (!tenant) throw new Error('There is no sample tenant');
  return openBooks(tenant.store, 1);
}

test('opens the entries behind a total, and returns to the same date range', async ({ page, enterErp }) => {
  const day = today();
  await enterErp(OWNER, '/reports');
  await page.getByRole('link', { name: 'Cash in Hand' }).click();
  await expect(page.getByText('1000 — Cash in Hand')).toBeVisible();
  await expect(page).toHaveURL(new RegExp(`date_from=${monthStart(day)}&date_to=${day}$`));
  await page.getByRole('link', { name: 'View entry' }).first().click();
  await expect(page).toHaveURL(/\/entries\/\d+$/);
  await page.goBack();
  await page.getByRole('link', { name: 'Back' }).click();
  await expect(page.getByLabel('Start date')).toHaveValue(monthStart(day));

  await page.getByRole('combobox', { name: 'Report' }).click();
  await page.getByRole('option', { name: 'Party Statement' }).click();
  await page.getByRole('button', { name: 'Download PDF' }).click();
  await expect(page.getByRole('alert')).toContainText('Select a party first.');
  await page.getByRole('combobox', { name: 'Report' }).click();
  await page.getByRole('option', { name: 'Profit & Loss' }).click();
  await expect(page.getByRole('alert')).toBeHidden();

  // With an invalid end date there are no figures and no file, instead of ones for all dates.
  const end = page.getByLabel('End date');
  await end.fill('31/11/2026');
  await end.press('Enter');
  await expect(end).toHaveAccessibleDescription('There is no such day');
  const figures = page.getByRole('region', { name: 'Profit & Loss' });
  await expect(figures).toBeHidden();
  await page.getByRole('button', { name: 'Download PDF' }).click();
  await expect(page.getByRole('alert').filter({ hasText: 'There is no such day' })).toHaveCount(2);
  await expect(page.getByRole('button', { name: 'Retry' })).toHaveCount(0);
  await end.fill('2020-01-01');
  await end.press('Enter');
  await expect(end).toHaveAccessibleDescription('The last day is before the first');
  await expect(page.getByRole('alert')).toHaveText(/The last day is before the first/);
  // A range of a single day, like the default on the first day of a month.
  await page.getByLabel('Start date').fill('2020-01-01');
  await page.keyboard.press('Enter');
  await expect(figures).toContainText('No transactions');
  const file = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Download PDF' }).click();
  expect((await file).suggestedFilename()).toBe('pnl-2020-01-01.pdf');
  await end.fill(day.replaceAll('-', ''));
  await end.press('Enter');
  await expect(end).toHaveValue(day);
  await expect(figures).toBeVisible();
  await expect(page.getByRole('alert')).toHaveCount(0);
});

test('shows a gain among the expenses as a negative amount', async ({ page, platform, enterErp }) => {
  const books = booksOf(platform);
  const postings = [
    { account_id: accountFor(books, 'opening').id, amount: 15_000_000 },
    { account_id: accountFor(books, 'disposal').id, amount: -15_000_000 },
  ];
  post(books, postings, { type: 'journal', id: null, date: today(), memo: 'Sold above its worth' });
  await enterErp(OWNER, '/reports?kind=pnl');
  const figures = page.getByRole('region', { name: 'Profit & Loss' });
  await expect(figures.getByRole('cell', { name: '−1500', exact: true })).toBeVisible();
});

/** Like the browser's own search, goes to the next match. */
const find = (page: Page, words: string) =>
  page.evaluate((text) => (window as unknown as { find(text: string): boolean }).find(text), words);

test('renders long reports in parts, but searches and prints all of their rows', async ({
  page,
  platform,
  enterErp,
}) => {
  const books = booksOf(platform);
  const sales = accountFor(books, 'sales');
  const { lines, closing_balance } = generalLedger(books, sales, {});
  expect(lines.length).toBeGreaterThan(20_000);

  await enterErp(OWNER, `/general-ledger/${sales.id}`);
  await expect(page.getByRole('link', { name: 'View entry' }).first()).toBeVisible();
  const drawn = () => page.locator('tr[aria-rowindex]').count();
  expect(await drawn()).toBeLessThan(300);

  const wanted = lines[15_000]?.doc_no as string;
  expect(await find(page, wanted)).toBe(true);
  const row = page.getByRole('row', { name: wanted });
  await expect(row).toBeAttached();
  await find(page, wanted);
  await expect(row).toBeInViewport();

  await page.getByRole('main').evaluate((main) => main.scrollTo(0, main.scrollHeight));
  const last = page.locator(`tr[aria-rowindex="${lines.length + 1}"]`);
  await expect(last).toBeInViewport();
  const digits = closing_balance.replace('-', '−').replace(/\.?0+$/, '');
  await expect(last.getByRole('cell').nth(5)).toHaveText(digits);
  expect(await drawn()).toBeLessThan(300);

  const printed = page.locator('body > article');
  // Safari doesn't print images that are only added when printing starts.
  await expect(printed.getByAltText('Sundarban Honey House')).toBeAttached();
  await page.evaluate(() => dispatchEvent(new Event('beforeprint')));
  expect((await printed.textContent())?.match(/JE-\d{6}/g)).toHaveLength(lines.length);
  await page.evaluate(() => dispatchEvent(new Event('afterprint')));
  await expect(printed).toBeHidden();

  const postings = Array.from({ length: 2000 }, (_, index) => {
    const account = addAccount(books, {
      code: `7${String(index).padStart(4, '0')}`,
      name: `Agent ${index}`,
      acct_type: 'asset',
    });
    return { account_id: account.id, amount: 10_000 };
  });
  post(books, [...postings, { account_id: sales.id, amount: -20_000_000 }], {
    type: 'journal',
    id: null,
    date: today(),
    memo: 'Agents',
  });
  await page.getByRole('link', { name: 'Back' }).click();
  await expect(page.getByRole('link', { name: 'Cash in Hand' })).toBeVisible();
  expect(await drawn()).toBeLessThan(300);
  expect(await find(page, 'Agent 1999')).toBe(true);
  await expect(page.getByRole('link', { name: 'Agent 1999' })).toBeAttached();
});

test('creates and runs a custom report layout', async ({ page, enterErp }) => {
  await enterErp(OWNER, '/reports/designer');
  await page.getByRole('button', { name: 'New Layout' }).click();
  const dialog = page.getByRole('dialog', { name: 'New Layout' });
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByText('Name is required')).toBeVisible();
  await expect(dialog.getByText('Add at least one row')).toBeVisible();

  await dialog.getByRole('textbox', { name: 'Name' }).fill('What the shop earns');
  for (const type of ['Header', 'Account', 'Total']) await dialog.getByRole('button', { name: type }).click();
  await expect(dialog.getByRole('textbox', { name: 'Caption' }).last()).toBeFocused();
  await dialog.getByRole('textbox', { name: 'Caption' }).nth(1).fill('Shop sales');
  await dialog.getByRole('combobox', { name: 'Account' }).fill('4000');
  await page.getByRole('option', { name: '4000 — Sales' }).click();
  await dialog.getByRole('button', { name: 'Remove' }).first().click();
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog).toBeHidden();

  const layout = page.getByRole('row', { name: 'What the shop earns custom 2' });
  await layout.getByRole('button', { name: 'Run' }).click();
  const run = page.getByRole('dialog', { name: 'Layout Run' });
  await expect(run.getByRole('row', { name: /^account Shop sales \d+\.\d{4}$/ })).toBeVisible();
});

test('shows an error message to users without permission for reports', async ({ page, enterErp }) => {
  await enterErp('shirin@honey.example', '/reports');
  await expect(page.getByRole('alert')).toContainText('report.view permission is required.');
});

test('a ledger keeps both dates when they are typed one right after the other', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp(OWNER, `/general-ledger/${accountFor(booksOf(platform), 'sales').id}`);
  const [from, to] = [page.getByLabel('Start date'), page.getByLabel('End date')];
  await from.focus();
  for (const day of ['20261015', '20261115']) {
    await page.keyboard.type(day);
    await page.keyboard.press('Tab');
  }
  await expect(page).toHaveURL(/date_from=2026-10-15&date_to=2026-11-15$/);
  await expect(from).toHaveValue('2026-10-15');
  await expect(to).toHaveValue('2026-11-15');
});

test('the menu link opens the default dates, even right after another date was typed', async ({
  page,
  enterErp,
}) => {
  await enterErp(OWNER, '/reports');
  const from = page.getByLabel('Start date');
  const usual = await from.inputValue();
  const menu = page.getByRole('navigation');
  await menu.hover();
  await from.fill('5/10/2026');
  // The field reads the date when the click takes the focus.
  await menu.getByRole('link', { name: 'Reports', exact: true }).click();
  await expect(page).toHaveURL(/\/reports$/);
  await expect(from).toHaveValue(usual);
  await page.goBack();
  await expect(from).toHaveValue('2026-10-05');
});
