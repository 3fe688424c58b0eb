/*
 * Walks through a month of purchases in the browser: an order, a bill that is posted and paid, the
 * closing of the books, and a second bill that comes too late. All steps share one page and one
 * set of data, so their order matters: a bill can only be ticked for payment once it is posted,
 * and the late one is only refused once the period is closed. The amount owed to the vendor is
 * read before the bill, after posting and after payment.
 */
import { addMonths, monthEnd as endOf, monthStart as startOf, today } from '../common/values/days';
import { expect, test } from './fixtures';

/** Last month, whose books are open in the sample data. */
const lastMonth = addMonths(today(), -1);
/**
 * On any day in June these are the first and the last day of May. Both bills and the payment run
 * are dated to the last day, so that they fall into the period closed below.
 */
const [monthStart, monthEnd] = [startOf(lastMonth), endOf(lastMonth)];

test('a month of purchases, from the order to closed books', async ({ page, enterErp }) => {
  test.slow();
  const dialog = page.getByRole('dialog');
  const tab = (name: string) => page.getByRole('tab', { name }).click();
  async function pick(label: string, option: string | RegExp) {
    await page.getByRole('combobox', { name: label }).click();
    await page.getByRole('option', { name: option }).click();
  }
  async function enterBill(no: string, price: string) {
    await page.goto('/erp/ap');
    await page.getByRole('button', { name: 'New Bill' }).click();
    await pick('Vendor', 'Rahim Packaging');
    await dialog.getByLabel('Bill Date').fill(monthEnd);
    await dialog.getByLabel('Vendor Invoice No').fill(no);
    await dialog.getByLabel('Description').fill('Cartons');
    await dialog.getByLabel('Unit price').fill(price);
    await dialog.getByRole('button', { name: 'Create' }).click();
    await expect(page.getByRole('heading', { name: /^Draft #/ })).toBeVisible();
  }
  // Gives the last cell of the vendor's row in the aging table, as text. It leaves the current
  // page, so a caller has to open its next page or tab from there.
  const owedTo = async () => {
    await page.goto('/erp/ap?tab=aging');
    return page
      .getByRole('row', { name: /^Rahim Packaging/ })
      .getByRole('cell')
      .last()
      .innerText();
  };

  await enterErp('rahima@honey.example', '/ap?tab=pos');
  await page.getByRole('button', { name: 'New PO' }).click();
  await pick('Vendor', 'Rahim Packaging');
  await dialog.getByLabel('Price').fill('4200');
  await dialog.getByLabel('Confirm immediately').check();
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(page.getByText('PO confirmed')).toBeVisible();

  // The order is already confirmed here, so the difference comes from the bill alone: plus 4200 on
  // posting, and back to this same text on payment.
  const before = await owedTo();
  await enterBill('RP-7781', '4200');
  await page.getByRole('button', { name: 'Post (small bill)' }).click();
  await expect(page.getByText(/Journal entry #\d+/)).toBeVisible();
  const bill = (await page.getByRole('heading', { name: /^BILL-/ }).textContent()) as string;
  expect(Number(await owedTo())).toBe(Number(before) + 4200);

  await tab('Payments');
  await page.getByRole('checkbox', { name: bill }).check();
  await page.getByLabel('Run Date').fill(monthEnd);
  await page.getByRole('button', { name: 'Create and Post Payment Run' }).click();
  await expect(page.getByRole('region', { name: /^Run #/ })).toContainText('Posted');
  expect(await owedTo()).toBe(before);

  await page.goto('/erp/close');
  await pick('Fiscal period', new RegExp(`${monthStart}.*\\(open\\)`));
  await page.getByRole('button', { name: 'Create checklist' }).click();
  await page.getByRole('button', { name: 'Close books' }).click();
  await dialog.getByRole('button', { name: /^Override close/ }).click();
  await expect(page.getByText(/Books closed — Period #\d+ \(closed\)/)).toBeVisible();

  // A late bill stays a draft, with the reason.
  await enterBill('RP-7782', '100');
  await page.getByRole('button', { name: 'Post (small bill)' }).click();
  await expect(page.getByText(`The books of ${monthStart} to ${monthEnd} are closed.`)).toBeVisible();
  await expect(page.getByRole('heading', { name: /^Draft #/ })).toBeVisible();
});
