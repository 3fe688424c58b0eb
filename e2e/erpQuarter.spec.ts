/*
 * Builds the books of a quarter through the browser and checks that the tax return agrees with the
 * documents behind it. A loan and a depreciated asset are booked among the taxed bills and
 * invoices, and the return is expected to show the tax of the documents alone. Each figure is
 * checked twice: against a known number and against the sum found by opening its documents. The
 * steps build on each other, and the wrong entry comes last because it blocks the export.
 */
import { addMonths, monthEnd, monthStart as startOf, today } from '../common/values/days';
import { expect, test } from './fixtures';

/**
 * Counts in months from the current one: in June, -2 gives the first of April and -1 the first of
 * May.
 */
const monthStart = (month: number) => startOf(addMonths(today(), month));
/** The quarter ends with this month; the books of its last two months are open in the sample data. */
const [quarterStart, lastMonth] = [monthStart(-2), monthStart(-1)];

test('the tax return of a quarter with a loan and an asset adds up', async ({ page, enterErp }) => {
  test.slow();
  const dialog = page.getByRole('dialog');
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const tab = (name: string) => page.getByRole('tab', { name }).click();
  async function pick(label: string | RegExp, option: string | RegExp) {
    await page.getByRole('combobox', { name: label }).click();
    await page.getByRole('option', { name: option }).click();
  }
  /** Posts last month's share; the second run must post nothing. */
  async function runTwice(button: string, period: string, posted: (count: number) => RegExp) {
    // The first pass picks the period and expects one posting; the second leaves the period as the
    // dialog offers it and expects none. Waiting until the dialog is hidden keeps the next pass
    // from acting on the old one.
    for (const count of [1, 0]) {
      await press(button);
      if (count) await pick(period, new RegExp(lastMonth));
      await dialog.getByRole('button', { name: 'Post' }).click();
      await expect(page.getByText(posted(count))).toBeVisible();
      await expect(dialog).toBeHidden();
    }
  }
  // Creates a document with one line, dated to the first day of last month and so inside the
  // quarter. An invoice is posted on creation, but a bill is left as it is, because the callers
  // post their bills in different ways: one with an asset, one as a small bill.
  async function enter(kind: 'Bill' | 'Invoice', party: string, what: string, price: string, tax: string) {
    const isBill = kind === 'Bill';
    await page.goto(isBill ? '/erp/ap' : '/erp/invoices');
    await press(`New ${kind}`);
    await pick(isBill ? 'Vendor' : 'Customer', party);
    await dialog.getByLabel(`${kind} Date`).fill(lastMonth);
    await dialog.getByLabel('Description').fill(what);
    await dialog.getByLabel('Unit price').fill(price);
    // The start mark and the space after the code keep a longer code with the same beginning from
    // matching.
    await pick('Tax Code', new RegExp(`^${tax} `));
    if (!isBill) await dialog.getByLabel('Post on create').check();
    await dialog.getByRole('button', { name: 'Create' }).click();
    await expect(dialog).toBeHidden();
  }
  async function compute() {
    await page.goto('/erp/tax');
    await tab('Mushak Returns');
    await page.getByLabel('Period start').fill(quarterStart);
    await press('Compute Mushak worksheet');
  }

  // A workshop with only cash sales before, so that its first tax return only contains documents of this quarter.
  await enterErp('karim@padma.example', '/treasury');
  await page.getByRole('button', { name: 'New Loan' }).first().click();
  await dialog.getByLabel('Name').fill('Machine loan');
  await pick('Counterparty', 'Jamal Uddin');
  await dialog.getByLabel('Principal').fill('60000');
  await dialog.getByLabel('Annual Interest Rate').fill('12');
  await dialog.getByLabel('Start Date').fill(lastMonth);
  await dialog.getByRole('button', { name: 'Create' }).click();
  await page.getByRole('link', { name: 'Machine loan' }).click();
  await expect(page.getByRole('heading', { name: 'Machine loan' })).toBeVisible();
  await runTwice('Run Interest Accrual', 'Period', (count) => new RegExp(`accrual: ${count} posted`));
  // One month at 12 percent a year on 60000 is 60000 × 0.12 / 12 = 600.
  await expect(page.getByRole('row', { name: new RegExp(lastMonth) })).toContainText('600');

  await enter('Bill', 'Rahim Packaging', 'Carton press', '40000', 'VAT15');
  await press('Submit');
  await press('Post with Asset Register');
  // 40000 over 40 months is 1000 a month, so the book value checked below is 39000 after one month
  // and 38000 after two.
  await dialog.getByLabel('Useful life (months)').fill('40');
  await dialog.getByRole('button', { name: 'Yes — register' }).click();
  const bill = (await page.getByRole('heading', { name: /^BILL-/ }).textContent()) as string;
  await page.goto('/erp/assets');
  await runTwice('Run Depreciation', 'Fiscal period', (count) => new RegExp(`Depreciation: ${count} entr`));
  await page.getByRole('link', { name: 'Carton press' }).click();
  // A month is depreciated from its last day on, which may be today.
  const worth = today() === monthEnd(today()) ? '38000' : '39000';
  await expect(page.getByText('Net book value').locator('..')).toContainText(worth);

  await page.goto('/erp/ap?tab=payments');
  await page.getByRole('checkbox', { name: bill }).check();
  await press('Create and Post Payment Run');
  await expect(page.getByRole('region', { name: /^Run #/ })).toContainText('Posted');
  await enter('Bill', 'Al-Madina Dates', 'Dates', '2000', 'VAT5');
  await press('Post (small bill)');
  await expect(page.getByRole('heading', { name: /^BILL-/ })).toBeVisible();
  await enter('Invoice', 'Agora Outlet', 'Cartons', '50000', 'VAT15');
  await enter('Invoice', 'Agora Outlet', 'Trays', '8000', 'VAT5');
  await enter('Invoice', 'Agora Outlet', 'Export boxes', '3000', 'VAT0');

  // The withheld tax links to its bill, and Back returns to the certificates.
  await page.goto('/erp/tax');
  await tab('Withholding');
  // 46000 is the price with its tax, 40000 + 6000, and the 3450 withheld are 7.5 percent of that.
  await expect(page.getByRole('row', { name: /^VDS .*46000 3450/ })).toBeVisible();
  await page.getByRole('link', { name: /^vendor_bill:/ }).click();
  await expect(page.getByRole('heading', { name: bill })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('row', { name: /^VDS / })).toBeVisible();

  await compute();
  await expect(page.getByRole('listitem').filter({ hasText: 'The company has no BIN.' })).toBeVisible();
  await page.goto('/erp/settings/company');
  await page.getByLabel('BIN / VAT').fill('001234567-0101');
  await press('Save');
  await expect(page.getByText('Company saved')).toBeVisible();
  await compute();

  /** Opens the document of every visible line and adds up their tax. */
  async function taxOfDocuments() {
    const links = page.getByRole('tabpanel').getByRole('link', { name: /^(Invoice|Bill) #/ });
    await expect(links.first()).toBeVisible();
    let sum = 0;
    for (let place = 0; place < (await links.count()); place += 1) {
      await links.nth(place).click();
      // Skips the first row and takes the sixth cell of the next one. One row is enough, as the
      // documents entered here have a single line each.
      const tax = page.getByRole('row').nth(1).getByRole('cell').nth(5);
      sum += Number.parseFloat(await tax.innerText());
      await page.goBack();
      // count() doesn't wait, so the list has to be back before the loop condition runs again;
      // otherwise it could find no links and end the sum early.
      await expect(links.first()).toBeVisible();
    }
    return sum;
  }
  const box = (name: string) => page.getByText(name, { exact: true }).locator('..');
  const band = (rate: number) => page.getByRole('row', { name: new RegExp(`^${rate} `) });
  // Output is 50000 at 15 percent and 8000 at 5 percent, 7500 + 400 = 7900. Input is 40000 at 15
  // and 2000 at 5, 6000 + 100 = 6100, which leaves the 1800 checked as payable. The bands hold
  // sales only: 5 percent shows 400, without the 100 from the bill.
  for (const [figure, tax] of [
    [box('Output VAT'), 7900],
    [box('Input VAT'), 6100],
    [band(15), 7500],
    [band(5), 400],
    [band(0), 0],
  ] as const) {
    await expect(figure).toContainText(String(tax));
    await figure.getByRole('button').click();
    await expect(page.getByText(/^Taxable: /)).toContainText(`VAT: ${tax}`);
    expect(await taxOfDocuments()).toBe(tax);
  }
  await expect(box('Net payable')).toContainText('1800');
  await expect(page.getByRole('button', { name: /^Export CSV/ })).toBeEnabled();

  // An asset is posted to the wrong account: the tax return names the entry that doesn't belong there.
  await page.goto('/erp/assets');
  await press('New Asset');
  await dialog.getByLabel('Asset name').fill('Scale');
  await dialog.getByLabel('Cost').fill('900');
  await pick('Offset account', /^2100/);
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(page.getByRole('link', { name: 'Scale' })).toBeVisible();
  await compute();
  const reason = page
    .getByRole('listitem')
    .filter({ hasText: /^JE-\d+ of .* put 900\.0000 on 2100 VAT Payable/ });
  await expect(reason).toBeVisible();
  // One entry that doesn't belong on the tax account is enough to lock the export that was enabled
  // above.
  await expect(page.getByRole('button', { name: /^Export CSV/ })).toBeDisabled();
});
