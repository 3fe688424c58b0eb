import type { Page } from '@playwright/test';
import { breakConnection } from '../../../../e2e/breakConnection';
import { expect, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';
import { products } from '../../../../services/crm/stock/products';
import { purchaseOrders } from '../../../../services/crm/stock/purchases';
import { stockBook } from '../../../../services/crm/stock/stockOrders';
import { amountOwed, bills, supplierPayments } from '../../../../services/crm/stock/supplierBills';

const OWNER = 'rahima@honey.example';
const CALLS = '/crm/api/v1/purchasing';

async function choose(page: Page, label: string, option: RegExp) {
  await page.getByRole('combobox', { name: label }).last().click();
  await page.getByRole('option', { name: option }).click();
}

test('a purchase order can be received in two parts, and each part is booked once', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const faultList = platform.store.get(faults);
  const find = (sku: string) => company.get(products).find((one) => one.sku === sku);
  const [combHoney, sunflower] = [find('HNY-COM'), find('HNY-SUN')];
  if (!combHoney || !sunflower) throw new Error('The honey is missing');
  const onHand = (warehouse: number) =>
    stockBook(company).shelf({ product_id: combHoney.id, variant_id: 0 }, warehouse).on_hand;
  const before = onHand(1);
  await enterCrm(OWNER, '/inventory');
  await page.getByRole('button', { name: 'Purchasing', exact: true }).click();

  // The order form keeps its values while a missing supplier is added.
  await page.getByRole('button', { name: 'New purchase order' }).click();
  const form = page.getByRole('dialog', { name: 'New purchase order' });
  const create = form.getByRole('button', { name: 'Create (draft)' });
  await form.getByRole('combobox', { name: 'Product' }).fill('HNY-COM');
  // Selected once the search has responded, so that Enter and Tab pick it.
  await expect(page.getByRole('option', { name: /HNY-COM/ })).toHaveAttribute('data-combobox-selected');
  await page.keyboard.press('Enter');
  await form.getByLabel('Qty').fill('40');
  await form.getByLabel('Unit cost').fill('500');
  await expect(create).toBeDisabled();
  await form.getByRole('button', { name: 'Cancel' }).click();
  await page.getByText('Suppliers', { exact: true }).click();
  await page.getByLabel('Name').fill('Rupsha Beekeepers');
  faultList.add({ path: `${CALLS}/suppliers/`, method: 'POST', lost: true });
  await page.getByRole('button', { name: 'Add supplier' }).click();
  await expect(page.getByRole('row', { name: /Rupsha Beekeepers/ })).toHaveCount(1);
  await page.getByText('Purchase orders', { exact: true }).click();
  await page.getByRole('button', { name: 'New purchase order' }).click();
  await expect(form.getByLabel('Qty')).toHaveValue('40');
  await choose(page, 'Supplier', /Rupsha/);
  await form.getByRole('button', { name: 'Add item' }).click();
  await form.getByRole('combobox', { name: 'Product' }).last().fill('HNY-SUN');
  await page.getByRole('option', { name: /HNY-SUN/ }).click();
  await choose(page, 'Variant', /500G/);
  await form.getByLabel('Qty').last().fill('10.5');
  await form.getByLabel('Unit cost').last().fill('0');
  // If the form is closed meanwhile, a notification reports the refusal.
  const refusal = { status: 409, body: { detail: 'supplier not found' } };
  faultList.add({ path: `${CALLS}/orders/`, method: 'POST', delay: 800, ...refusal });
  await create.click();
  await page.keyboard.press('Escape');
  await expect(page.getByText('New purchase order: Supplier not found.')).toBeVisible();
  await page.getByRole('button', { name: 'New purchase order' }).click();
  await create.click();
  await expect(form).toBeHidden();

  const row = page.getByRole('row', { name: /Rupsha Beekeepers/ });
  await expect(row).toContainText(/Draft.*50\.5.*20000\.00/);
  await row.getByRole('button', { name: 'Open' }).click();
  const order = page.getByRole('dialog', { name: /^PO-\d+ · Rupsha Beekeepers/ });
  await order.getByRole('button', { name: 'Mark as ordered' }).press('Enter');
  await order.getByRole('button', { name: 'Receive goods' }).waitFor();
  await page.keyboard.press('Tab');
  await expect(order.getByRole('textbox').first()).toBeFocused();

  // A missing lot number disables the button, and so does a comma, which its field reports.
  const receive = order.getByRole('button', { name: 'Receive goods' });
  const quantityField = order.getByLabel('Receive now HNY-SUN · HNY-SUN-500G');
  await order.getByLabel('Receive now HNY-COM').fill('15');
  await order.getByLabel('Actual unit cost HNY-COM').fill('520');
  await quantityField.fill('10.5');
  await expect(receive).toBeDisabled();
  await order.getByLabel('Lot / batch no.').fill('R-1');
  await quantityField.fill('10,5');
  await quantityField.blur();
  await expect(quantityField).toHaveAccessibleDescription('Write it like 1250.50');
  await expect(receive).toBeDisabled();
  await quantityField.fill('10.5');
  // Half a date has no value, but must not be saved as none.
  const expiry = order.getByLabel('Expiry date');
  await expiry.press('1');
  await receive.click();
  await expect(expiry).toBeFocused();
  await expiry.fill('2028-12-31');
  // The entered quantities survive opening another order or tab, and a reload.
  await page.keyboard.press('Escape');
  await expect(order).toBeHidden();
  await page.getByRole('button', { name: 'Open' }).last().click();
  await expect(page.getByRole('dialog', { name: /^PO-/ })).toBeVisible();
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Stock', exact: true }).click();
  await expect(row).toBeHidden();
  await page.getByRole('button', { name: 'Purchasing', exact: true }).click();
  await row.getByRole('button', { name: 'Open' }).click();
  await expect(quantityField).toHaveValue('10.5');
  await page.reload();
  await row.getByRole('button', { name: 'Open' }).press('Enter');
  await expect(quantityField).toHaveValue('10.5');
  await page.keyboard.press('Tab');
  await expect(order.getByRole('textbox').first()).toBeFocused();

  // The response is lost, and the refetch of the order fails, too.
  const id = company.get(purchaseOrders).at(-1)?.id;
  faultList.add({ path: `${CALLS}/orders/${id}/receive/`, lost: true });
  await page.route(`**/orders/${id}/`, (route) =>
    company.get(purchaseOrders).at(-1)?.receipts.length ? route.abort() : route.continue(),
  );
  await receive.click();
  await expect(order.getByRole('alert').last()).toContainText('cannot be reached');
  await page.unroute(`**/orders/${id}/`);
  await receive.click();
  await expect(order.getByText('Partly received')).toBeVisible();
  await expect(order.getByLabel('Receive now HNY-COM')).toHaveValue('');
  expect(onHand(1)).toBe(before + 15);

  // The rest goes to the showroom. The order's lines are locked by then.
  await order.getByRole('button', { name: 'Edit' }).click();
  const edit = page.getByRole('dialog', { name: /^Edit purchase order · PO-/ });
  await expect(edit.getByRole('combobox', { name: 'Supplier' })).toBeDisabled();
  await page.keyboard.press('Escape');
  await expect(edit).toBeHidden();
  await order.getByRole('button', { name: 'Edit' }).click();
  await edit.getByLabel('Note').fill('বাকিটা শোরুমে');
  await edit.getByRole('button', { name: 'Save changes' }).click();
  await expect(order.getByText('বাকিটা শোরুমে')).toBeVisible();
  await choose(page, 'Into warehouse', /UTT/);
  await order.getByLabel('Receive now HNY-COM').fill('25');
  await page.keyboard.press('Control+Enter');
  await expect(order.getByText('Received', { exact: true }).first()).toBeVisible();
  await expect(receive).toHaveCount(0);
  await expect(order.getByText(/· UTT/)).toBeVisible();
  expect([onHand(1), onHand(2)]).toEqual([before + 15, 25]);
});

test('a delivery is billed and paid once, even if responses are lost', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const faultList = platform.store.get(faults);
  const sampleBill = company.get(bills)[0];
  if (!sampleBill) throw new Error('There are no bills');
  const first = company.get(bills).length;
  const paid = company.get(supplierPayments).length;
  const manyBills = Array.from({ length: 60 }, (_, index) => ({
    ...sampleBill,
    id: first + index + 1,
    supplier_id: 4,
    supplier_ref: null,
    po_id: null,
    amount: 10,
  }));
  company.get(bills).push(...manyBills);
  await enterCrm(OWNER, '/inventory');
  await page.getByRole('button', { name: 'Purchasing', exact: true }).click();
  await page.getByText('Bills & payments').click();

  // Payables include all bills of a supplier, not only the first page.
  const supplierRow = page.getByRole('row', { name: /Old Glass Works 600\.00/ });
  await supplierRow.getByRole('button', { name: 'Show bills' }).click();
  await page.getByRole('button', { name: 'Show more (10 left)' }).click();
  await expect(page.getByRole('button', { name: 'Pay', exact: true })).toHaveCount(10);

  // A new bill proposes the value of a delivery that is not billed yet; its response is lost.
  const open = company.get(bills).find((bill) => bill.supplier_id === 3 && amountOwed(company, bill) > 0);
  if (!open?.po_id) throw new Error('Nothing is owed');
  open.voided = true;
  const amountText = open.amount.toFixed(2);
  await page.getByRole('button', { name: 'New bill' }).click();
  const form = page.getByRole('dialog', { name: 'New bill' });
  await form.waitFor();
  await choose(page, 'Supplier', /Chawkbazar/);
  await choose(page, 'For purchase order', new RegExp(`PO-0*${open.po_id} `));
  await expect(form.getByLabel('Bill amount')).toHaveValue(amountText);
  await form.getByLabel('Supplier invoice no.').fill('CT-77');
  await page.reload();
  await page.getByRole('button', { name: 'Purchasing', exact: true }).click();
  await page.getByText('Bills & payments').click();
  await page.getByRole('button', { name: 'New bill' }).click();
  await expect(form.getByLabel('Supplier invoice no.')).toHaveValue('CT-77');
  await expect(form.getByLabel('Bill amount')).toHaveValue(amountText);
  faultList.add({ path: `${CALLS}/bills/`, method: 'POST', lost: true });
  await page.route('**/purchasing/bills/?*', (route) =>
    company.get(bills).length > first + 60 ? route.abort() : route.continue(),
  );
  await form.getByRole('button', { name: 'Save bill' }).click();
  await expect(form.getByRole('alert')).toContainText('cannot be reached');
  // The order counts as billed by now, but the amount stays.
  await expect(form.getByLabel('Bill amount')).toHaveValue(amountText);
  await page.unroute('**/purchasing/bills/?*');
  await form.getByRole('button', { name: 'Save bill' }).click();
  await expect(form).toBeHidden();
  expect(company.get(bills)).toHaveLength(first + 61);

  // Another supplier clears the amount that was due to the first one.
  const payment = page.getByRole('dialog', { name: 'Record payment' });
  const amount = payment.getByLabel('Amount');
  const save = payment.getByRole('button', { name: 'Save payment' });
  await page.getByRole('button', { name: 'Record payment' }).click();
  await payment.waitFor();
  await choose(page, 'Supplier', /Chawkbazar/);
  await choose(page, 'Pay a specific bill', /CT-77/);
  await expect(amount).toHaveValue(String(Number(amountText)));
  await choose(page, 'Supplier', /Ghani/);
  await expect(amount).toHaveValue('');
  await expect(save).toBeDisabled();
  await payment.getByRole('button', { name: 'Cancel' }).click();
  await expect(payment).toBeHidden();

  // Payment of the bill: too large an amount is refused, and the right one is paid only once.
  await page.getByRole('combobox', { name: 'Supplier' }).click();
  await page.getByRole('option', { name: /Chawkbazar/ }).click();
  const bill = page.getByRole('row', { name: /CT-77/ });
  await bill.getByRole('button', { name: 'Pay', exact: true }).click();
  await expect(amount).toHaveValue(String(Number(amountText)));
  await amount.click();
  await page.keyboard.type('10.505');
  await expect(amount).toHaveValue('10.505');
  await expect(save).toBeDisabled();
  await amount.fill(String(Number(amountText) + 1));
  await save.click();
  await expect(payment.getByRole('alert')).toHaveText('The payment is more than the bill still owes.');
  await amount.fill('100');
  faultList.add({ path: `${CALLS}/payments/`, method: 'POST', lost: true });
  await page.route('**/purchasing/payments/?*', (route) =>
    company.get(supplierPayments).length > paid ? route.abort() : route.continue(),
  );
  await save.click();
  await expect(payment.getByRole('alert').last()).toContainText('cannot be reached');
  await page.unroute('**/purchasing/payments/?*');
  await save.click();
  await expect(payment).toBeHidden();
  expect(company.get(supplierPayments)).toHaveLength(paid + 1);
  await expect(bill).toContainText(/100\.00.*Part paid/);
  await expect(bill.getByRole('button', { name: 'Void' })).toHaveCount(0);

  // The payment is voided.
  page.on('dialog', (dialog) => dialog.accept());
  await page.getByText('Payments', { exact: true }).click();
  await page.getByRole('button', { name: 'Void' }).first().click();
  await expect(page.getByRole('row').filter({ hasText: 'Voided' })).toHaveCount(1);
  await page.getByText('Bills', { exact: true }).first().click();
  await expect(bill).toContainText(/0\.00.*Unpaid/);

  // A payment whose response was lost is voided in the list. The next one is a new payment.
  const pay = async () => {
    await bill.getByRole('button', { name: 'Pay', exact: true }).click();
    await amount.fill('55');
    await save.click();
  };
  const reconnect = await breakConnection(page, /\/purchasing\//);
  await pay();
  await expect(payment.getByRole('alert').last()).toContainText('cannot be reached');
  await reconnect();
  await page.keyboard.press('Escape');
  await expect(payment).toBeHidden();
  await page.getByText('Payments', { exact: true }).click();
  await page
    .getByRole('row', { name: /55\.00/ })
    .getByRole('button', { name: 'Void' })
    .click();
  await expect(page.getByRole('row').filter({ hasText: 'Voided' })).toHaveCount(2);
  await page.getByText('Bills', { exact: true }).first().click();
  await pay();
  await expect(bill).toContainText(/55\.00.*Part paid/);
  expect(company.get(supplierPayments)).toHaveLength(paid + 3);
});

test('warns before saving when another user has changed the purchase order', async ({
  page,
  platform,
  enterCrm,
}) => {
  const all = platform.store.company(1).get(purchaseOrders);
  const open = all.find(({ status }) => status === 'partial' || status === 'ordered');
  const draft = all.find(({ status }) => status === 'draft');
  const line = open?.lines.find(({ ordered, received }) => ordered - received > 5);
  if (!open || !draft || !line) throw new Error('Nothing is on its way');
  await enterCrm(OWNER, '/inventory');
  await page.getByRole('button', { name: 'Purchasing', exact: true }).click();
  const dialog = page.getByRole('dialog');
  const show = (id: number) =>
    page
      .getByRole('row', { name: new RegExp(`PO-0*${id}\\b`) })
      .getByRole('button', { name: 'Open' })
      .click();

  await show(open.id);
  await dialog
    .getByLabel(/^Receive now/)
    .nth(open.lines.indexOf(line))
    .fill('2');
  line.received += 2;
  const before = line.received;
  const receive = dialog.getByRole('button', { name: 'Receive goods' });
  await receive.click();
  await expect(dialog.getByRole('alert')).toContainText('Somebody else has received goods of these lines');
  expect(line.received).toBe(before);
  await receive.click();
  await expect.poll(() => line.received).toBe(before + 2);

  const count = dialog.getByLabel(/^Receive now/).nth(open.lines.indexOf(line));
  await expect(count).toHaveValue('');
  await count.fill('3');
  for (const one of open.lines) one.received = Math.max(one.received, one.ordered);
  open.status = 'received';
  await receive.click();
  await expect(dialog.getByRole('alert')).toContainText(': 3 was not saved. This order takes no more goods');
  await page.keyboard.press('Escape');
  await expect(dialog).toBeHidden();

  await show(draft.id);
  await expect(dialog.getByRole('button', { name: 'Mark as ordered' })).toBeVisible();
  draft.status = 'cancelled';
  await dialog.getByRole('button', { name: 'Mark as ordered' }).click();
  await expect(dialog.getByRole('alert')).toContainText('is cancelled');
  await expect(dialog.getByRole('button', { name: 'Mark as ordered' })).toHaveCount(0);
  await page.keyboard.press('Escape');
  await expect(dialog).toBeHidden();

  // The form keeps the typed values, and Escape closes it before the order.
  draft.status = 'draft';
  await page.reload();
  await page.getByRole('button', { name: 'Purchasing', exact: true }).click();
  await show(draft.id);
  await dialog.getByRole('button', { name: 'Edit', exact: true }).click();
  const form = page.getByRole('dialog', { name: /^Edit/ });
  await form.getByLabel('Note').fill('By lorry');
  draft.status = 'cancelled';
  await page.keyboard.press('Control+Enter');
  await expect(form.getByRole('alert')).toContainText('cannot be edited');
  await expect(dialog.getByRole('button', { name: 'Mark as ordered' })).toHaveCount(0);
  await expect(form.getByLabel('Note')).toHaveValue('By lorry');
  await page.keyboard.press('Escape');
  await expect(form).toBeHidden();
  await expect(dialog).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(dialog).toBeHidden();
});

test('the focus does not jump back to a date field after Tab on a slow computer', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/inventory');
  await page.getByRole('button', { name: 'Purchasing' }).click();
  await page.getByRole('button', { name: 'New purchase order' }).click();
  const dialog = page.getByRole('dialog', { name: 'New purchase order' });
  await dialog.getByLabel('Expected date').focus();
  await page.evaluate(() => {
    const { setTimeout } = window;
    window.setTimeout = ((run: () => void, wait = 0) => setTimeout(run, wait + 500)) as typeof setTimeout;
  });
  const product = dialog.getByRole('combobox', { name: 'Product' });
  // Tab leads through day, month and year to the note, and on to the product.
  for (let tabs = 0; tabs < 4; tabs++) await page.keyboard.press('Tab');
  await expect(product).toBeFocused();
  await page.waitForTimeout(700);
  await expect(product).toBeFocused();
});
