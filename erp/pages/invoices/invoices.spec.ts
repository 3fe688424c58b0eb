import type { Page } from '@playwright/test';
import { addDays, today } from '../../../common/values/days';
import { breakConnection } from '../../../e2e/breakConnection';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { openBooks } from '../../../services/erp/books';
import { taka } from '../../../services/erp/money';
import { addParty, type Party } from '../../../services/erp/parties';
import { tenants } from '../../../services/erp/tenants';
import type { Platform } from '../../../services/platform';

function addCustomer(platform: Platform, fields: Partial<Party> = {}) {
  const [tenant] = platform.store.get(tenants);
  if (!tenant) throw new Error('There is no sample tenant');
  addParty(openBooks(tenant.store, 1), { name: 'Corner Bakery', roles: ['customer'], ...fields });
}

const openTab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).click();

async function pickCustomer(page: Page) {
  await page.getByRole('combobox', { name: 'Customer' }).fill('Corner');
  await page.getByRole('option', { name: 'Corner Bakery' }).click();
}

/** Checks the open balance on the customer's statement. */
async function expectOpenBalance(page: Page, balance: string) {
  await openTab(page, 'Statement');
  await pickCustomer(page);
  await expect(page.getByText('Open Balance:')).toHaveText(`Open Balance: ${balance} BDT`);
}

test('a customer who is not in the books yet can be added from the new invoice', async ({
  page,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/invoices');
  await page.getByRole('button', { name: 'New Invoice' }).click();
  await page.getByLabel('Unit Price').fill('250');
  await page.getByRole('combobox', { name: 'Customer' }).fill('Zahura Traders');
  const opening = page.waitForEvent('popup');
  await page.getByRole('link', { name: 'New Party' }).click();
  const other = await opening;
  await other.getByRole('button', { name: 'New Party' }).first().click();
  await other.getByLabel('Name').fill('Zahura Traders');
  await other.keyboard.press('Enter');
  await expect(other.getByText('Party created')).toBeVisible();
  await other.close();

  // Returning to the tab triggers a refetch by this event only.
  await page.evaluate(() => window.dispatchEvent(new Event('visibilitychange')));
  await page.getByRole('combobox', { name: 'Customer' }).click();
  await page.getByRole('option', { name: 'Zahura Traders' }).click();
  await expect(page.getByLabel('Unit Price')).toHaveValue('250');
});

test('converts a quote to an invoice, records a receipt and voids it', async ({
  page,
  platform,
  enterErp,
}) => {
  addCustomer(platform);
  await enterErp('rahima@honey.example', '/invoices');
  const dialog = page.getByRole('dialog');

  await openTab(page, 'Quotes');
  await page.getByRole('button', { name: 'New Quote' }).click();
  const day = dialog.getByLabel('Quote Date');
  await day.fill('');
  await dialog.getByLabel('Quantity').fill('.5');
  await dialog.getByRole('button', { name: 'Create' }).click();
  for (const error of ['Select a customer', 'Date is required', 'Invalid quantity'])
    await expect(dialog.getByText(error)).toBeVisible();
  await day.fill(today());
  await pickCustomer(page);
  await dialog.getByLabel('Description').fill('Honey cake');
  await dialog.getByLabel('Quantity').fill('2.5');
  await dialog.getByLabel('Unit Price').fill('200');
  await dialog.getByRole('button', { name: 'Create' }).click();
  const quote = page.getByRole('row', { name: /Corner Bakery/ });
  await quote.getByRole('button', { name: /Convert to Invoice/ }).click();
  await quote.getByRole('link', { name: /^INV #/ }).click();

  await expect(page.getByRole('row', { name: /Honey cake/ })).toContainText('500');
  await page.getByRole('button', { name: 'Generate E-Invoice' }).click();
  await expect(page.getByRole('button', { name: 'E-Invoice: generated' })).toBeVisible();
  await page.getByRole('button', { name: 'Payment Link' }).click();
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(page.getByRole('row', { name: /bkash 01711000012 500/ })).toBeVisible();
  await page.getByRole('button', { name: 'Send' }).click();
  await dialog.getByLabel('To email').fill('bakery@');
  await dialog.getByRole('button', { name: 'Send' }).click();
  await expect(dialog.getByText('Enter a valid email')).toBeVisible();
  // This customer has no e-mail address, so the service's error is shown.
  await dialog.getByLabel('To email').fill('');
  await dialog.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByText('This customer has no e-mail address.')).toBeVisible();
  await page.getByRole('link', { name: 'Back to Invoices' }).click();

  // By keyboard, as the notifications of all these steps cover the button and move under the mouse.
  await page.getByRole('button', { name: 'New Invoice' }).press('Enter');
  await pickCustomer(page);
  await dialog.getByLabel('Invoice Date').fill(addDays(today(), -20));
  await dialog.getByLabel('Unit Price').fill('300');
  await dialog.getByLabel('Post on create').check();
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog).toBeHidden();
  await expectOpenBalance(page, '800');

  // The response gets lost, but the receipt is found.
  await openTab(page, 'Receipts');
  await page.getByRole('button', { name: 'New Receipt' }).click();
  await pickCustomer(page);
  await dialog.getByLabel('Total Amount').fill('1000');
  platform.store.get(faults).add({ path: '/erp/api/ar/receipts', method: 'POST', lost: true });
  await dialog.getByRole('button', { name: 'Post' }).click();
  await expect(page.getByText(/on-account 200\.0000/)).toBeVisible();
  const receipt = page.getByRole('row', { name: /Corner Bakery/ });
  await expect(receipt).toHaveCount(1);
  await expectOpenBalance(page, '−200');

  // Voiding the receipt reopens both invoices.
  await openTab(page, 'Receipts');
  await receipt.getByRole('button', { name: /Void/ }).click();
  await expect(receipt).toContainText('void');
  await expectOpenBalance(page, '800');
  await openTab(page, 'Aging');
  await expect(page.getByRole('row', { name: /Corner Bakery/ })).toContainText('800');
  const total = await page.getByText(/^Total:/).innerText();
  await expect(page.getByText(/^AR GL/)).toContainText(total.replace('Total: ', ''));
});

test('exceeding the credit limit shows a warning or blocks posting, depending on the settings', async ({
  page,
  platform,
  enterErp,
}) => {
  addCustomer(platform, { credit_limit: taka(400) });
  await enterErp('rahima@honey.example', '/invoices');
  const dialog = page.getByRole('dialog');
  const openDraft = async () => {
    await page.getByRole('button', { name: 'New Invoice' }).click();
    await pickCustomer(page);
    await dialog.getByLabel('Unit Price').fill('500');
    await dialog.getByRole('button', { name: 'Create' }).click();
    const id = /#(\d+)/.exec(
      await page
        .getByText(/Invoice #\d+ created/)
        .last()
        .innerText(),
    )?.[1];
    await page.goto(`/erp/invoices/${id}`);
  };
  await openDraft();
  await page.getByRole('button', { name: 'Post', exact: true }).click();
  await expect(page.getByRole('alert', { name: 'Credit limit warning' })).toContainText('Limit 400.0000');

  await page.getByRole('link', { name: 'Back to Invoices' }).click();
  await openTab(page, 'Settings');
  await page.getByRole('combobox', { name: 'Credit Check' }).click();
  await page.getByRole('option', { name: /^Block/ }).click();
  // This setting was never saved before.
  await page.getByLabel('Write-off Threshold').fill('12.5');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('Settings saved')).toBeVisible();
  await openTab(page, 'Invoices');
  await openDraft();
  await page.getByRole('button', { name: 'Post', exact: true }).click();
  await expect(page.getByText(/would owe 1000.*more than the limit/)).toBeVisible();
  await expect(page.getByRole('button', { name: 'Post', exact: true })).toBeVisible();
});

test('the next invoice starts with the current date, even on a slow connection', async ({
  page,
  platform,
  enterErp,
}) => {
  addCustomer(platform);
  await enterErp('rahima@honey.example', '/invoices');
  const dialog = page.getByRole('dialog');
  const add = page.getByRole('button', { name: 'New Invoice' });
  await add.click();
  await pickCustomer(page);
  await dialog.getByLabel('Unit price').fill('500');
  await dialog.getByLabel('Invoice Date').fill(addDays(today(), -9));
  platform.store.get(faults).add({ path: '/erp/api/invoices/', method: 'GET', delay: 4000, times: 2 });
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog).toBeHidden();
  await add.click();
  await expect(dialog.getByLabel('Invoice Date')).toHaveValue(today());
});

test('after a lost response, the open form adds no second receipt, but a reopened one does', async ({
  page,
  platform,
  enterErp,
}) => {
  addCustomer(platform);
  await enterErp('rahima@honey.example', '/invoices');
  await openTab(page, 'Receipts');
  const dialog = page.getByRole('dialog');
  const receipts = page.getByRole('row', { name: /Corner Bakery/ });
  const open = () => page.getByRole('button', { name: 'New Receipt' }).click();
  async function post(amount: string) {
    await dialog.getByLabel('Total Amount').fill(amount);
    await dialog.getByRole('button', { name: 'Post' }).click();
  }
  async function postWithoutResponse() {
    await pickCustomer(page);
    const restoreConnection = await breakConnection(page, /\/ar\/receipts/);
    await post('1000');
    await expect(dialog.getByRole('alert')).toContainText('cannot be reached');
    await restoreConnection();
  }

  await open();
  await postWithoutResponse();
  await post('700');
  await expect(page.getByText('saved at your first press')).toBeVisible();
  await expect(page.getByText(/^Receipt #\d+ posted/)).toBeHidden();
  await expect(receipts).toHaveCount(1);

  // After a reload, the changed amount may be a new receipt: it stays in the form, and a second click adds it.
  await open();
  await postWithoutResponse();
  await page.reload();
  await openTab(page, 'Receipts');
  await open();
  await post('300');
  await expect(dialog.getByText('saved at your first press')).toBeVisible();
  await expect(receipts).toHaveCount(2);
  await dialog.getByRole('button', { name: 'Post' }).click();
  await expect(receipts).toHaveCount(3);

  await open();
  await postWithoutResponse();
  await dialog.getByRole('button', { name: 'Cancel' }).click();
  await open();
  await post('700');
  await expect(receipts).toHaveCount(5);
});

test('retries the conversion of a pro-forma, and finds the invoice by number for a credit note', async ({
  page,
  platform,
  enterErp,
}) => {
  addCustomer(platform);
  await enterErp('rahima@honey.example', '/invoices');
  const dialog = page.getByRole('dialog');
  async function fillInvoice(type: string, price: string) {
    await page.getByRole('button', { name: 'New Invoice' }).click();
    await dialog.getByRole('combobox', { name: 'Document Type' }).click();
    await page.getByRole('option', { name: type }).click();
    await pickCustomer(page);
    await dialog.getByLabel('Unit Price').fill(price);
  }
  const create = dialog.getByRole('button', { name: 'Create' });

  await fillInvoice('Pro Forma', '750');
  await create.click();
  const created = await page.getByText(/Invoice #\d+ created/).innerText();
  await page.goto(`/erp/invoices/${/\d+/.exec(created)}`);
  const restoreConnection = await breakConnection(page, /\/erp\/api\/invoices/);
  await page.getByRole('button', { name: 'Convert to Standard' }).click();
  const failure = page.getByRole('region', { name: /Draft #/ }).getByRole('alert');
  await expect(failure).toContainText('cannot be reached');
  await restoreConnection();
  await failure.getByRole('button', { name: 'Retry' }).click();
  const number = await page.getByRole('heading', { name: /^INV-/ }).innerText();
  const invoice = page.url();

  await page.getByRole('link', { name: 'Back to Invoices' }).click();
  await fillInvoice('Credit Note', '50');
  await dialog.getByLabel('Origin Invoice ID').fill('INV-9999');
  await dialog.getByLabel('Post on create').check();
  await create.click();
  await expect(dialog.getByText('There is no such invoice')).toBeVisible();
  await dialog.getByLabel('Origin Invoice ID').fill(number.toLowerCase());
  await expect(dialog.getByText(`${number} — due 750`)).toBeVisible();
  await create.click();
  await expect(dialog).toBeHidden();
  await page.goto(invoice);
  await expect(page.getByRole('definition').last()).toHaveText('700 BDT');
});

test('a list is printed with all its columns, and a statement with all its rows', async ({
  page,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/invoices');
  const paper = { width: 718, height: 1000 };
  const screen = page.viewportSize() ?? paper;
  await page.emulateMedia({ media: 'print' });
  await page.setViewportSize(paper);
  // Browsers scale down pages that are wider than the paper, but cut off what the page itself clips.
  await expect
    .poll(() =>
      page.evaluate(() => {
        const last = document.querySelector('th:last-child')?.getBoundingClientRect().right ?? 0;
        return last > innerWidth && document.documentElement.scrollWidth >= Math.floor(last);
      }),
    )
    .toBe(true);
  await page.emulateMedia({ media: null });
  await page.setViewportSize(screen);

  await openTab(page, 'Statement');
  await page.getByRole('button', { name: /^Hotel Sea Pearl/ }).click();
  const rows = Number(await page.getByRole('table', { name: 'Invoices' }).getAttribute('aria-rowcount')) - 1;
  expect(rows).toBeGreaterThan(30);
  await page.evaluate(() => dispatchEvent(new Event('beforeprint')));
  const printed = page.locator('body > article');
  await expect(printed.locator('h1')).toHaveText('Statement: Hotel Sea Pearl Kitchen');
  expect((await printed.textContent())?.match(/INV-\d{4}/g)).toHaveLength(rows);
});

test('on a phone, the error message of a failed void does not move the button', async ({
  page,
  platform,
  enterErp,
}) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await enterErp('rahima@honey.example', '/invoices');
  await page.getByRole('tab', { name: 'Receipts' }).click();
  const button = page.getByRole('button', { name: /^Void/ }).first();
  const position = await button.boundingBox();
  platform.store.get(faults).add({ path: '/erp/api/ar/receipts', method: 'POST', status: 500 });
  await button.click();
  await expect(page.getByText('Something went wrong at Brimvale')).toBeVisible();
  expect(await button.boundingBox()).toEqual(position);
});
