import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { breakConnection } from '../../../e2e/breakConnection';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { approvalRules } from '../../../services/erp/approvals';
import { openBooks } from '../../../services/erp/books';
import { expenseReports } from '../../../services/erp/expenses';
import { tenants } from '../../../services/erp/tenants';

const OWNER = 'rahima@honey.example';
const photo = (name: string) => ({ name, mimeType: 'image/jpeg', buffer: Buffer.from(name) });

test('restores an unsaved expense report after a reload, and adds its receipt once', async ({
  page,
  platform,
  enterErp,
}) => {
  const simulatedFaults = platform.store.get(faults);
  await page.setViewportSize({ width: 390, height: 844 });
  await enterErp(OWNER, '/expenses');
  const add = page.getByRole('button', { name: 'New Expense Report' });
  await add.click();
  const dialog = page.getByRole('dialog', { name: 'New Expense Report' });
  await dialog.getByRole('combobox', { name: 'Employee' }).fill('tanvir');
  await page.getByRole('option', { name: /Tanvir Ahmed/ }).click();
  await dialog.getByLabel('Merchant').fill('Star Kabab');
  await dialog.getByLabel('Memo').fill('Lunch with a buyer');
  await dialog.getByLabel('Line Amount').fill('.5');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByText('Invalid amount')).toBeVisible();
  await dialog.getByLabel('Line Amount').fill('460.5');
  const restoreConnection = await breakConnection(page, /\/exp\/reports/);
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByRole('alert')).toContainText('cannot be reached');
  await restoreConnection();
  await page.reload();
  await add.click();
  await expect(dialog.getByRole('combobox', { name: 'Employee' })).toHaveValue(/Tanvir Ahmed/);
  await expect(dialog.getByLabel('Memo')).toHaveValue('Lunch with a buyer');
  // The response to the first attempt got lost. It had succeeded, so the second one adds nothing.
  const reports = openBooks(platform.store.get(tenants)[0]?.store as never, 1).get(expenseReports);
  const count = reports.length;
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(page).toHaveURL(/\/expenses\/\d+$/);
  expect(reports).toHaveLength(count);
  await expect(page.getByText('Star Kabab')).toBeVisible();

  // The service has read the receipt, but the response gets lost: its line is found.
  simulatedFaults.add({ path: '/erp/api/exp/reports/ocr-draft', lost: true });
  const choosing = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'রসিদ OCR আপলোড' }).click();
  await (await choosing).setFiles(photo('shohoz-1850.jpg'));
  await expect(page.getByText(/OCR লাইন #\d+ যোগ হয়েছে/)).toBeVisible();
  const lines = page.getByRole('region', { name: 'লাইন' }).getByRole('row');
  await expect(lines.filter({ hasText: 'shohoz' })).toHaveCount(1);
  await expect(page.getByRole('region', { name: /Receipts/ })).toContainText('shohoz-1850.jpg');

  await page.getByRole('link', { name: 'তালিকা' }).click();
  await add.click();
  await expect(dialog.getByLabel('Memo')).toHaveValue('');
});

test('a retry after a lost response finds its own report, not one from another tab', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp(OWNER, '/expenses');
  const other = await page.context().newPage();
  await other.goto('/erp/expenses');
  const reports = openBooks(platform.store.get(tenants)[0]?.store as never, 1).get(expenseReports);
  const count = reports.length;
  const dialogOf = (tab: Page) => tab.getByRole('dialog', { name: 'New Expense Report' });
  const open = (tab: Page) => tab.getByRole('button', { name: 'New Expense Report' }).click();
  const create = (tab: Page) => dialogOf(tab).getByRole('button', { name: 'Create' }).click();
  async function fill(tab: Page, memo: string) {
    await open(tab);
    await dialogOf(tab).getByRole('combobox', { name: 'Employee' }).fill('tanvir');
    await tab.getByRole('option', { name: /Tanvir Ahmed/ }).click();
    await dialogOf(tab).getByLabel('Memo').fill(memo);
  }
  await fill(page, 'Lunch');
  const restoreConnection = await breakConnection(page, /\/exp\/reports/);
  await create(page);
  await expect(dialogOf(page).getByRole('alert')).toContainText('cannot be reached');
  await restoreConnection();

  await fill(other, 'Rickshaw');
  await create(other);
  await expect(other).toHaveURL(/\/expenses\/\d+$/);
  expect(reports.slice(-2).map(({ memo }) => memo)).toEqual(['Lunch', 'Rickshaw']);

  await create(page);
  await expect(page).toHaveURL(/\/expenses\/\d+$/);
  await page.goBack();
  await fill(page, 'Tea');
  const restoreAgain = await breakConnection(page, /\/exp\/reports/);
  await create(page);
  await expect(dialogOf(page).getByRole('alert')).toContainText('cannot be reached');
  await restoreAgain();
  await dialogOf(page).getByRole('button', { name: 'Cancel' }).click();
  await page.reload();
  await fill(page, 'Tea');
  await create(page);
  await expect(dialogOf(page).getByRole('alert')).toContainText('may have gone out');
  expect(reports).toHaveLength(count + 3);
});

test('deducts an advance from an expense report, and pays the rest as a bill', async ({
  page,
  platform,
  enterErp,
}) => {
  const books = openBooks(platform.store.get(tenants)[0]?.store as never, 1);
  for (const rule of books.get(approvalRules)) rule.active = true;
  await enterErp(OWNER, '/expenses?tab=advances');
  await page.getByRole('button', { name: 'Issue Advance' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('combobox', { name: 'Employee' }).fill('babul');
  await page.getByRole('option', { name: /Babul Mia/ }).click();
  await dialog.getByLabel('Amount').fill('300');
  await dialog.getByRole('button', { name: 'Issue & Post' }).click();
  await expect(page.getByRole('row', { name: /Babul Mia.*300.*Open/ })).toBeVisible();

  await page.getByRole('tab', { name: 'Reports' }).click();
  await page.getByRole('button', { name: 'New Expense Report' }).click();
  await dialog.getByRole('combobox', { name: 'Employee' }).fill('babul');
  await page.getByRole('option', { name: /Babul Mia/ }).click();
  await dialog.getByLabel('Line Amount').fill('60500');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await page.getByRole('button', { name: 'এডিট #1' }).click();
  await dialog.getByLabel('পরিমাণ').fill('');
  await dialog.getByLabel('মার্চেন্ট').fill('Hanif Enterprise');
  await dialog.getByRole('button', { name: 'সংরক্ষণ' }).click();
  await expect(page.getByRole('row', { name: /Hanif Enterprise.*60500/ })).toBeVisible();
  await page.getByRole('button', { name: 'অগ্রিম প্রয়োগ' }).click();
  await dialog.getByRole('checkbox', { name: /— 300 \(/ }).check();
  await dialog.getByRole('button', { name: 'প্রয়োগ', exact: true }).click();
  await expect(page.getByText('অগ্রিম প্রয়োগ হয়েছে')).toBeVisible();
  await expect(page.getByText('60200', { exact: true })).toBeVisible();

  await page.getByRole('button', { name: 'সাবমিট' }).click();
  await page.getByRole('button', { name: 'রিজেক্ট' }).click();
  const reject = dialog.getByRole('button', { name: 'রিজেক্ট' });
  await dialog.getByLabel('মন্তব্য (আবশ্যক)').fill('  ');
  await expect(reject).toBeDisabled();
  await dialog.getByLabel('মন্তব্য (আবশ্যক)').fill('Which bus?');
  await reject.click();
  await page.getByRole('button', { name: 'সাবমিট' }).click();
  const approve = page.getByRole('button', { name: 'অনুমোদন' });
  await approve.click();
  await expect(page.getByText('somebody else has to approve it')).toBeVisible();
  await enterErp('mitu@honey.example', new URL(page.url()).pathname.replace('/erp', ''));
  await approve.click();
  await page.getByRole('button', { name: 'পোস্ট' }).click();
  await expect(page.getByRole('link', { name: /AP বিল #\d+/ })).toBeVisible();
  await expect(page.getByRole('link', { name: 'PAY-এ পরিশোধ' })).toHaveAttribute(
    'href',
    /\/ap\?tab=payments$/,
  );
  await page.getByRole('link', { name: 'তালিকা' }).click();
  await page.getByRole('tab', { name: 'Reimbursements' }).click();
  await expect(page.getByRole('row', { name: /Babul Mia.*60200.*Bill #/ })).toBeVisible();

  // A missing bank account is added in another tab, and the selection here is kept.
  await page.getByRole('link', { name: 'Bills / AP → Payment' }).click();
  const bill = page.getByRole('checkbox', { name: /Babul Mia/ });
  await bill.check();
  const opening = page.context().waitForEvent('page');
  await page.getByRole('link', { name: /bank accounts/ }).click();
  const party = await opening;
  await party.getByRole('button', { name: 'Add Account' }).click();
  await party.getByLabel('Bank Name').fill('Shapla Bank');
  await party.getByLabel('Account Number').fill('1107055');
  await party.getByLabel('Routing Number').fill('090260472');
  await party.getByRole('button', { name: 'Save', exact: true }).click();
  await expect(party.getByText('Bank account added')).toBeVisible();
  await party.close();
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange', { bubbles: true })));
  await expect(bill).toBeChecked();
  const pay = page.getByRole('button', { name: 'Create and Post Payment Run' });
  const restoreConnection = await breakConnection(page, /\/pay\/runs/);
  await pay.click();
  // The bill is paid and disappears from the list, but the response got lost.
  await expect(page.getByRole('alert').filter({ hasText: 'cannot be reached' })).toBeVisible();
  await expect(bill).toHaveCount(0);
  await restoreConnection();
  await pay.click();
  const download = page.waitForEvent('download');
  await page.getByRole('button', { name: 'BEFTN CSV Download' }).click();
  const file = await readFile(await (await download).path(), 'utf8');
  // The full amount, as no tax is withheld from reimbursements.
  expect(file).toMatch(/Babul Mia,1107055,090260472,60200\.00/);
});
