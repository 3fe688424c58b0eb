/*
 * Drives the ERP in a browser through one continuous story: create a company, import starter
 * categories, add an item, post entries, raise an invoice, read the reports, count the cash, close
 * the books and try a late entry. It is a single test because each stage uses the records left by
 * the previous ones, so the steps cannot be reordered or run alone. Every amount entered feeds the
 * totals expected in the reports; changing one means recalculating those. All dates come from the
 * month before the run.
 */
import type { Locator, Page } from '@playwright/test';
import { addMonths, monthEnd as endOf, monthStart as startOf, today } from '../common/values/days';
import { expect, test } from './fixtures';

/** Last month. */
const lastMonth = addMonths(today(), -1);
/**
 * Taking both ends from last month means neither date is in the future, whatever day the test
 * runs.
 */
const [monthStart, monthEnd] = [startOf(lastMonth), endOf(lastMonth)];

test('a shop’s first month, from empty books to closed ones', async ({ page, enterErp }) => {
  test.slow();
  // Locators are resolved again at each use, so this one serves every dialog opened below,
  // provided only one is open at a time.
  const dialog = page.getByRole('dialog');
  const amount = page.getByLabel('Amount (BDT)');
  // The exact name matters because role names otherwise match by substring. Options are searched
  // on the whole page, even when the combobox itself is looked up inside a dialog.
  async function pick(label: string, option: string | RegExp, place: Page | Locator = page) {
    await place.getByRole('combobox', { name: label, exact: true }).click();
    await page.getByRole('option', { name: option }).click();
  }
  const choose = (name: string) => page.locator('label', { hasText: name }).click();
  /** Enter posts the entry and starts the next one. */
  async function enter(sum: string, description: string) {
    await amount.fill(sum);
    await page.getByLabel('Description').fill(description);
    await page.getByLabel('Description').press('Enter');
    // The cleared, focused amount shows that the form is ready again; filling sooner could race
    // with the reset.
    await expect(amount).toHaveValue('');
    await expect(amount).toBeFocused();
  }

  await enterErp('rahima@honey.example');
  await page.getByRole('navigation').hover();
  await page.getByRole('button', { name: /Sundarban Honey House/ }).click();
  await page.getByRole('menuitem', { name: 'Create company' }).click();
  await dialog.getByLabel('Company name').fill('Rahima’s Tea');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Company created: Rahima’s Tea')).toBeVisible();

  await page.getByRole('link', { name: 'New Entry' }).click();
  await page.getByRole('link', { name: 'Categories' }).click();
  await page.getByRole('button', { name: 'Import starter' }).first().click();
  await expect(page.getByText(/Starter import: \d+ categories, \d+ accounts/)).toBeVisible();

  await page.goto('/erp/items');
  await page.getByRole('button', { name: 'New Item' }).first().click();
  await pick('Category', 'বিক্রীত পণ্যের ব্যয়', dialog);
  await dialog.getByLabel('Name').fill('Black tea');
  await dialog.getByLabel('Unit').fill('kg');
  // The net result below depends on this: the 10000 of tea counts as stock among the assets, not
  // as an expense.
  await dialog.getByRole('switch', { name: 'Inventoriable' }).check();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('row', { name: /Black tea/ })).toBeVisible();

  await page.getByRole('link', { name: 'New Entry' }).click();
  await choose('Income');
  await page.getByLabel('Date').fill(monthStart);
  await pick('Category', 'মালিকের মূলধন');
  await choose('1000');
  await enter('100000', 'What I saved');
  await pick('Category', 'বিক্রয়');
  // Only the category changes here; the date, Income and account 1000 carry over from the previous
  // entry.
  await enter('12500.50', 'Market day');
  await choose('Transfer');
  await pick('To account', /^1100/);
  await enter('60000', 'To the bank');
  await choose('Expense');
  await pick('Category', 'দোকান ভাড়া');
  await choose('1100');
  await enter('8000', 'Stall');
  // Account 1100 is still chosen from the stall rent, so the tea leaves the cash in 1000
  // untouched.
  await pick('Category', 'বিক্রীত পণ্যের ব্যয়');
  await pick('Item / Inventory (optional)', /Black tea/);
  await page.getByLabel('Quantity').fill('40');
  await page.getByLabel('Unit price').fill('250');
  // The form works out the amount itself: 40 × 250 = 10000.
  await expect(amount).toHaveValue('10000');
  await page.getByRole('button', { name: 'Post Entry' }).click();
  await expect(page.getByRole('row', { name: /Market day/ })).toBeVisible();

  await page.goto('/erp/parties');
  await page.getByRole('button', { name: 'New Party' }).first().click();
  await dialog.getByLabel('Name').fill('Corner Café');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Corner Café').first()).toBeVisible();
  await page.goto('/erp/invoices');
  await page.getByRole('button', { name: 'New Invoice' }).first().click();
  await pick('Customer', 'Corner Café');
  await dialog.getByLabel('Invoice Date').fill(monthEnd);
  await dialog.getByLabel('Description').fill('Tea for a week');
  await dialog.getByLabel('Unit Price').fill('3000');
  // The reports below count this invoice, adding 3000 to both income and assets without touching
  // cash.
  await dialog.getByLabel('Post on create').check();
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(page.getByRole('row', { name: /Corner Café/ })).toContainText('3000');

  await page.goto('/erp/reports');
  await page.getByLabel('Start date').fill(monthStart);
  await page.getByLabel('End date').fill(monthEnd);
  await expect(page.getByRole('region', { name: 'Trial Balance' })).toContainText('Balanced');
  await pick('Report', 'Cash Book');
  // 100000 + 12500.5 − 60000 = 52500.5, with an optional space between the thousands.
  await expect(page.getByRole('region', { name: /^1000/ })).toContainText(/Closing 52 ?500\.5/);
  await pick('Report', 'Profit & Loss');
  // 12500.5 + 3000 − 8000 = 7500.5.
  await expect(page.getByRole('region', { name: 'Profit & Loss' })).toContainText('Net: 7500.5');
  await pick('Report', 'Balance Sheet');
  // Cash 52500.5, bank 60000 − 8000 − 10000 = 42000, stock 10000 and the unpaid invoice 3000 make
  // 107500.5, matching capital 100000 plus earnings 7500.5.
  await expect(page.getByRole('region', { name: 'Assets — 107500.5' })).toBeVisible();
  await expect(page.getByRole('region', { name: 'Equity — 107500.5' })).toContainText(
    /Current Year Earnings.*7500.5/,
  );

  await page.goto('/erp/cash-integrity');
  await pick('Money Account', /^1000/);
  // Equal to the Cash Book closing, so the count leaves no difference.
  await page.getByLabel('Counted Amount').fill('52500.5');
  await page.getByLabel('Count Date').fill(monthEnd);
  await page.getByRole('button', { name: 'Record Count' }).click();
  await expect(page.getByRole('alert', { name: 'Reconciled' })).toBeVisible();

  await page.goto('/erp/close');
  await page.getByRole('link', { name: 'Fiscal Years & Periods' }).click();
  await page.getByRole('button', { name: 'New fiscal year' }).click();
  // The year comes from last month, so a run in January enters the previous year.
  await dialog.getByLabel('Start year').fill(monthStart.slice(0, 4));
  await page.keyboard.press('Enter');
  await expect(page.getByText('Fiscal year created')).toBeVisible();
  await page.goto('/erp/close');
  await pick('Fiscal period', new RegExp(monthStart));
  await page.getByRole('button', { name: 'Create checklist' }).click();
  // Just the first checklist item is marked done, and the close is then confirmed through the
  // override button.
  await page
    .getByRole('button', { name: /^Done: / })
    .first()
    .click();
  await page.getByRole('button', { name: 'Close books' }).click();
  await dialog.getByRole('button', { name: /^Override close/ }).click();
  await expect(page.getByText(/Books closed — Period #\d+ \(closed\)/)).toBeVisible();

  await page.getByRole('link', { name: 'New Entry' }).click();
  // The last day of the closed month tests the inclusive end of the range.
  await page.getByLabel('Date').fill(monthEnd);
  await amount.fill('500');
  await amount.press('Enter');
  const waiting = page.getByRole('list', { name: 'Not posted yet' });
  await expect(waiting).toContainText(`The books of ${monthStart} to ${monthEnd} are closed.`);
  // The refused entry stays in the waiting list, and Edit must bring its amount back into the
  // form.
  await waiting.getByRole('button', { name: 'Edit' }).click();
  await expect(amount).toHaveValue('500');
});
