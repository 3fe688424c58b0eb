import type { Page } from '@playwright/test';
import { addDays } from '../../../common/values/days';
import { breakConnection } from '../../../e2e/breakConnection';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

const OWNER = 'rahima@honey.example';
/** Bills of a vendor who has a bank account and always several open bills. */
const openBills = (page: Page) => page.getByRole('row', { name: /BILL-.*Rahim Packaging/ });

test('a scanned bill above the threshold is approved, posted and paid', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp(OWNER, '/ap');
  const choosing = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'OCR Upload' }).click();
  const scan = { name: 'rahim-packaging-150400.txt', mimeType: 'text/plain', buffer: Buffer.from('Cartons') };
  await (await choosing).setFiles(scan);
  await expect(page.getByText('OCR draft created')).toBeVisible();
  await expect(page.getByRole('region', { name: /Attachments/ })).toContainText(scan.name);

  await page.getByRole('button', { name: 'Post (small bill)' }).click();
  const refusal = page.getByText('This bill has to be approved first.');
  await expect(refusal).toBeVisible();
  await page.getByRole('button', { name: 'Submit' }).click();
  await page.getByRole('button', { name: 'Reject' }).click();
  await expect(refusal).toBeHidden();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Comment (required)').fill('Which order?');
  await dialog.getByRole('button', { name: 'Reject' }).click();
  await expect(page.getByText('Bill rejected')).toBeVisible();
  await page.getByRole('button', { name: 'Submit' }).click();
  await page.getByRole('button', { name: 'Approve' }).click();
  await page.getByRole('button', { name: 'Post', exact: true }).click();
  await expect(page.getByText(/Journal entry #\d+/)).toBeVisible();
  const bill = (await page.getByRole('heading', { name: /^BILL-/ }).textContent()) as string;

  await page.getByRole('link', { name: 'Back to AP' }).click();
  await page.getByRole('tab', { name: 'Payments' }).click();
  await page.getByRole('checkbox', { name: bill }).check();
  await page.getByRole('button', { name: 'Create and Post Payment Run' }).click();
  const run = page.getByRole('region', { name: /^Run #/ });
  await expect(run).toContainText('Pending Approval');
  // While the run waits for approval, its bill can't be paid by another one.
  await page.getByRole('checkbox', { name: bill }).check();
  await page.getByRole('button', { name: 'Create and Post Payment Run' }).click();
  await expect(page.getByText(/BILL-\d+: waits in run #\d+/)).toBeVisible();
  await page.getByRole('button', { name: 'Untick these bills' }).click();

  // A failed approval must not move another run under the pointer.
  const view = page.getByRole('button', { name: /^View: Run/ });
  await view.nth(1).click();
  await expect(run).toContainText('Posted');
  const approve = page.getByRole('button', { name: /^Approve: Run/ });
  await approve.scrollIntoViewIfNeeded();
  const position = await approve.boundingBox();
  platform.store.get(faults).add({ path: '/erp/api/pay/runs', method: 'POST', status: 500 });
  await approve.click();
  await expect(page.getByText('Something went wrong at Brimvale')).toBeVisible();
  expect(await approve.boundingBox()).toEqual(position);
  await view.first().click();
  await run.getByRole('button', { name: 'Approve' }).click();
  await run.getByRole('button', { name: 'Post' }).click();
  await expect(run).toContainText('Posted');
  const download = page.waitForEvent('download');
  await run.getByRole('button', { name: 'BEFTN CSV Download' }).click();
  expect((await download).suggestedFilename()).toMatch(/^beftn-run-\d+\.csv$/);
  await expect(page.getByRole('checkbox', { name: bill })).toHaveCount(0);
});

test('no bill is paid twice, neither after a lost response nor by two users', async ({ page, enterErp }) => {
  await enterErp(OWNER, '/ap?tab=payments');
  const pay = page.getByRole('button', { name: 'Create and Post Payment Run' });
  const boxes = openBills(page).getByRole('checkbox');
  const colleague = await page.context().newPage();
  await colleague.goto(page.url());
  const theirs = openBills(colleague).getByRole('checkbox');
  await expect(theirs.nth(2)).toBeVisible();

  const amount = openBills(page).getByRole('textbox', { name: /Payment: BILL-/ });
  await page.getByRole('checkbox', { name: 'Deduct VDS/TDS' }).uncheck();
  await boxes.nth(0).check();
  await amount.nth(0).fill('1000');
  // A reload restores the amounts and options too, not only the selected bills.
  await page.reload();
  await expect(amount.nth(0)).toHaveValue('1000');
  await expect(page.getByRole('checkbox', { name: 'Deduct VDS/TDS' })).not.toBeChecked();
  await boxes.nth(1).check();
  await amount.nth(1).fill('.5');
  await pay.click();
  await expect(page.getByRole('alert').getByText('Invalid amount')).toBeVisible();
  await amount.nth(1).fill('');
  const restoreConnection = await breakConnection(page, /\/pay\/runs/);
  await pay.click();
  await expect(page.getByRole('alert')).toContainText('cannot be reached');
  await restoreConnection();
  // The second attempt finds the run that the first one has created.
  await pay.click();
  await expect(page.getByText(/Payment run #\d+ posted/)).toBeVisible();
  const runs = page.getByRole('region', { name: 'Recent Runs' }).getByRole('row');
  await expect(runs.filter({ hasText: /1000/ })).toHaveCount(1);

  // The colleague's list was loaded before that payment.
  await theirs.nth(0).check();
  await theirs.nth(2).check();
  await colleague.getByRole('button', { name: 'Create and Post Payment Run' }).click();
  await expect(colleague.getByText(/BILL-\d+: \d+ BDT is due now/)).toBeVisible();
  await colleague.getByRole('button', { name: 'Untick these bills' }).click();
  await expect(colleague.getByText(/^Bills ticked: 1 /)).toBeVisible();
  await openBills(colleague).getByRole('textbox').nth(2).fill('500');
  await colleague.getByRole('button', { name: 'Create and Post Payment Run' }).click();
  await expect(colleague.getByText(/Payment run #\d+ posted/)).toBeVisible();

  // Correcting the amount confirms the new amount due.
  await boxes.nth(2).check();
  await pay.click();
  await expect(page.getByText(/BILL-\d+: \d+ BDT is due now/)).toBeVisible();
  await amount.nth(2).fill('250');
  await pay.click();
  await expect(runs.getByRole('cell', { name: '250', exact: true })).toBeVisible();
});

test('a payment run gets the current date, even if its form was filled in earlier', async ({
  page,
  enterErp,
}) => {
  await enterErp(OWNER, '/ap?tab=payments');
  const [day, memo] = [page.getByLabel('Run Date'), page.getByLabel('Memo')];
  await memo.fill('Cartons');
  await page.clock.setFixedTime('2031-05-06T10:00+06:00');
  await page.reload();
  await expect(memo).toHaveValue('Cartons');
  await expect(day).toHaveValue('2031-05-06');
  await page.clock.setFixedTime('2031-05-07T10:00+06:00');
  await memo.fill('Cartons and tape');
  await expect(day).toHaveValue('2031-05-07');
  await openBills(page).getByRole('checkbox').first().check();
  await page.getByRole('button', { name: 'Create and Post Payment Run' }).click();
  await expect(page.getByRole('region', { name: 'Recent Runs' })).toContainText('2031-05-07');
  await expect(memo).toHaveValue('');
});

test('a new bill accepts local number formats, and rejects invalid payment terms', async ({
  page,
  enterErp,
}) => {
  await enterErp(OWNER, '/ap');
  await page.getByRole('button', { name: 'New Bill' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('combobox', { name: 'Vendor' }).fill('rahim');
  await page.getByRole('option', { name: /Rahim Packaging/ }).click();
  await dialog.getByLabel('Bill Date').fill('2026-01-10');
  await dialog.getByLabel('Quantity').fill('২.৫');
  await dialog.getByLabel('Unit price').fill('1,200.40');
  const terms = dialog.getByLabel('Payment Terms (Days)');
  await terms.fill('10.05');
  await terms.press('Control+Enter');
  await expect(terms).toHaveAccessibleDescription('Enter a whole number');
  await expect(terms).toBeFocused();
  await terms.fill('10');
  await terms.press('Control+Enter');
  const bill = page.getByRole('region', { name: /^Draft #/ });
  await expect(bill).toContainText('due 2026-01-20');
  await expect(bill).toContainText('3001');
});

test('shows a warning when a confirmed purchase order exceeds its budget', async ({ page, enterErp }) => {
  await enterErp(OWNER, '/ap?tab=pos');
  await page.getByRole('button', { name: 'New PO' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('combobox', { name: 'Vendor' }).fill('rahim');
  await page.getByRole('option', { name: /Rahim Packaging/ }).click();
  await dialog.getByRole('combobox', { name: /Expense Category/ }).click();
  await page.getByRole('option', { name: 'প্যাকেজিং' }).click();
  await dialog.getByLabel('Price').fill('.');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByText('Enter a valid amount')).toBeVisible();
  await dialog.getByLabel('Price').fill('9000000');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(page.getByText('PO draft created')).toBeVisible();
  const order = page.getByRole('row', { name: /Rahim Packaging.*9000000/ });
  await order.getByRole('button', { name: 'Confirm' }).click();
  const warning = page.getByRole('dialog', { name: 'Budget Warning' });
  await expect(warning).toContainText('Over by:');
  await warning.getByRole('button', { name: 'Understood' }).click();
  await expect(order).toContainText('confirmed');
});

test('Tab leads from the date of a report to its rows, which reload meanwhile', async ({
  page,
  enterErp,
}) => {
  await enterErp(OWNER, '/ap');
  await page.getByRole('tab', { name: 'Aging' }).click();
  const day = page.getByLabel('As of');
  const vendor = page.getByRole('row').getByRole('link').first();
  await expect(vendor).toBeVisible();
  const typed = addDays(await day.inputValue(), -7);
  await day.fill(typed.replaceAll('-', ''));
  await page.keyboard.press('Tab');
  await expect(day).toHaveValue(typed);
  await expect(vendor).toBeFocused();
});
