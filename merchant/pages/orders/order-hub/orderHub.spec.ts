import type { Page } from '@playwright/test';
import { addDays, today } from '../../../../common/values/days';
import { expect, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';
import { orders } from '../../../../services/crm/orders/orders';
import { bulkActions } from '../../../../services/crm/settings/settings';
import type { Platform } from '../../../../services/platform';

const OWNER = 'rahima@honey.example';
/** For background jobs, whose status the page polls every second or two. */
const JOB = { timeout: 25_000 };

const rowsOf = (page: Page) => page.getByRole('main').locator('tbody tr:has(input)');
const columnTab = (page: Page, name: string) =>
  page.getByRole('navigation', { name: 'Status' }).getByRole('button', { name });
const select = (page: Page, id: number) => page.getByRole('checkbox', { name: invoice(id) }).click();
/** Starts waiting before the click, as the notification may be gone by the time that a slow click resolves. */
const seeNotice = (page: Page, text: string, act: () => Promise<void>) =>
  Promise.all([page.getByText(text).first().waitFor(JOB), act()]);
const invoice = (id: number) => `INV-${String(id).padStart(6, '0')}`;

const orderTable = ({ store }: Platform) => store.company(1).get(orders);
/** Ids of the orders in a column of the queue, newest first. */
const idsIn = (platform: Platform, column: string) =>
  orderTable(platform)
    .all.filter((order) => order.workflow_column_key === column && !order.recycled)
    .map((order) => order.id)
    .reverse();

test('the URL keeps the search and filters, and the menu link resets them', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/orders');
  const searches: string[] = [];
  page.on('request', (request) => {
    const url = new URL(request.url());
    if (url.pathname.endsWith('/api/v1/orders/') && url.searchParams.has('q')) searches.push(url.search);
  });
  const [order = 0] = idsIn(platform, 'processing');
  const search = page.getByRole('searchbox');
  await search.pressSequentially(invoice(order));
  await expect(rowsOf(page)).toHaveCount(1);
  // One request for each pause in typing, of which a slow machine may cause several.
  expect(searches.length).toBeLessThan(invoice(order).length / 2);
  await page.getByRole('button', { name: 'Assigned' }).filter({ hasNotText: 'Un' }).click();
  await expect(page).toHaveURL(/\/crm\/orders\?q=INV-\d+&assigned=1$/);

  await page.getByRole('link', { name: 'Order Queue' }).first().click();
  await expect(page).toHaveURL(/\/crm\/orders$/);
  await expect(search).toHaveValue('');
  await page.goBack();
  await expect(search).toHaveValue(invoice(order));
});

test('going back from an order restores the page, scroll position and focus of the list', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/orders?workflow=approved&column=delivered&source=DIRECT&page_size=25');
  const next = page.getByRole('button', { name: 'Next page' });
  for (const from of [26, 51]) {
    await next.click();
    await expect(page.getByText(`Showing ${from} to`)).toBeVisible();
  }
  const link = rowsOf(page).nth(20).getByRole('link', { name: /^INV/ });
  const name = String(await link.textContent());
  await link.click();
  await expect(page.getByRole('heading', { name })).toBeVisible();
  await page.goBack();
  await expect(page.getByText('Showing 51 to')).toBeVisible();
  await expect(page.getByRole('link', { name })).toBeInViewport();
  // The focus is restored, though this row is rendered later than the first ones.
  await expect(rowsOf(page).nth(20).getByRole('link').first()).toBeFocused();
  await page.getByRole('button', { name: 'Previous page' }).click();
  await expect(page.getByText('Showing 26 to')).toBeVisible();
});

test('clicking the open tab or its menu entry again loads new orders', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/orders');
  const [hold = 0, later = 0] = idsIn(platform, 'hold');
  const tab = columnTab(page, 'Processing').first();
  for (const [id, look] of [
    [hold, () => tab.click()],
    [later, () => page.getByRole('link', { name: 'Order Queue' }).first().click()],
  ] as const) {
    await rowsOf(page).first().waitFor();
    Object.assign(orderTable(platform).get(id), { workflow_column_key: 'processing' });
    await look();
    await expect(tab).toContainText(String(idsIn(platform, 'processing').length));
  }
  await page.getByRole('searchbox').fill(invoice(later));
  await expect(rowsOf(page)).toHaveCount(1);
});

test('users without permission for bulk actions see no checkboxes', async ({ page, enterCrm }) => {
  await enterCrm('arif@honey.example', '/orders');
  await expect(page.getByRole('table').getByRole('link', { name: /^INV/ }).first()).toBeVisible();
  await expect(page.getByRole('table').getByRole('checkbox')).toHaveCount(0);
});

test('edit mode left on by a manager is off for users without the permission', async ({ page, enterCrm }) => {
  await page.addInitScript(() => localStorage.setItem('brimvale.crm.column_edit_mode', '1'));
  await enterCrm('arif@honey.example', '/orders');
  await expect(page.getByRole('button', { name: /^Dup / }).first()).toBeVisible();
  await expect(page.getByRole('button', { name: /^Edit column config/ })).toHaveCount(0);
});

test('the selection is kept across pages, and cleared when the filter changes', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/orders?column=cancelled&page_size=25');
  const pages = page.getByRole('navigation', { name: 'Pages' });
  const whole = page.getByRole('checkbox', { name: 'All' });
  await whole.click();
  await expect(page.getByText('25 selected')).toBeVisible();

  await pages.getByRole('button', { name: 'Next page' }).click();
  await expect(page.getByText('Showing 26 to 50')).toBeVisible();
  await expect(whole).not.toBeChecked();
  await rowsOf(page).first().getByRole('checkbox').click();
  await expect(page.getByText('26 selected')).toBeVisible();
  await pages.getByRole('button', { name: '1', exact: true }).click();
  await expect(whole).toBeChecked();

  await page.getByRole('button', { name: 'Toggle filters' }).click();
  await page.getByLabel('Source').selectOption('Direct');
  await expect(page.getByText('selected')).toBeHidden();
  await expect(page).toHaveURL(/\?column=cancelled&source=DIRECT&page_size=25$/);
});

test('all rows can be selected by keyboard, and closing a dialog restores the focus', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/orders?page_size=25');
  await rowsOf(page).first().getByRole('checkbox').press('Space');
  await expect(page.getByText('1 selected')).toBeVisible();
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Space');
  await expect(page.getByText('25 selected')).toBeVisible();
  await page.getByRole('button', { name: 'Print', exact: true }).press('Enter');
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByRole('button', { name: 'Print', exact: true })).toBeFocused();
});

test('the table header stays visible, and Shift with arrow keys selects rows', async ({ page, enterCrm }) => {
  await enterCrm(OWNER, '/orders?page_size=50');
  await rowsOf(page).nth(30).waitFor();
  const area = page.getByRole('table').locator('..');
  await area.evaluate((element) => element.scrollTo(900, 900));
  await expect(page.getByRole('columnheader', { name: 'Invoice' })).toBeInViewport();
  await expect(rowsOf(page).nth(14).getByRole('link', { name: /INV-/ })).toBeInViewport();

  const box = (row: number) => rowsOf(page).nth(row).getByRole('checkbox');
  await box(14).click();
  await box(17).click({ modifiers: ['Shift'] });
  await expect(page.getByText('4 selected')).toBeVisible();
  await box(17).press('Shift+ArrowDown');
  await expect(page.getByText('5 selected')).toBeVisible();
  await expect(box(18)).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: 'Bulk Actions' })).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(box(18)).toBeFocused();
});

test('orders can be put on hold until a date, and refused ones are shown with the reason', async ({
  page,
  platform,
  enterCrm,
}) => {
  const [open = 0] = idsIn(platform, 'processing');
  const [cancelled = 0] = idsIn(platform, 'cancelled');
  const held = idsIn(platform, 'hold').length;
  const refusal = `#${cancelled}: An order cannot go from cancelled to hold.`;
  await enterCrm(OWNER, '/orders?column=all');
  const menu = page.getByRole('button', { name: 'Bulk Actions' });
  await select(page, cancelled);
  await menu.click();
  await page.getByRole('menuitem', { name: 'Hold', exact: true }).click();
  await expect(page.getByRole('main').getByText(`Could not move: ${refusal}`)).toBeVisible(JOB);
  await expect(page.getByText('1 selected')).toBeVisible();
  await page.getByRole('button', { name: 'Clear selection' }).click();

  platform.store.company(1).get(bulkActions).intermediate_menu_enabled = true;
  await select(page, cancelled);
  await select(page, open);
  await menu.click();
  await page.getByRole('menuitem', { name: 'Update Status (2)' }).click();
  const dialog = page.getByRole('dialog', { name: 'Update Status (2)' });
  await expect(dialog.getByRole('radio').first()).toBeFocused();
  await dialog.getByRole('button', { name: 'Update status' }).click();
  await expect(dialog.getByText('Pick a target column')).toBeVisible();
  await dialog.getByRole('radio', { name: 'Hold', exact: true }).check();
  // A past date is rejected: the field keeps the focus, and nothing is sent.
  const until = dialog.getByLabel('Follow-up date');
  await until.fill(addDays(today(), -1));
  await dialog.getByRole('button', { name: 'Update status' }).click();
  await expect(until).toBeFocused();
  await until.fill('2031-01-15');
  const start = page.waitForRequest('**/bulk-move-async/');
  const progress = dialog.getByText(/Processing… \d \/ 2/).waitFor();
  await seeNotice(page, `1 succeeded · 1 failed — ${refusal}`, () =>
    dialog.getByRole('button', { name: 'Update status' }).click(),
  );
  await progress;
  expect((await start).postDataJSON()).toEqual({
    order_ids: [cancelled, open],
    params: { to_workflow_code: 'raw', to_column_key: 'hold', hold_until: '2031-01-15T00:00:00' },
  });
  await expect(dialog).toBeHidden();
  await expect(page.getByText('selected')).toBeHidden();
  await expect(columnTab(page, 'Hold').last()).toContainText(String(held + 1));
});

test('selecting an order does not move the rows, and network errors do not cover each other', async ({
  page,
  platform,
  enterCrm,
}) => {
  const [first = 0, second = 0] = idsIn(platform, 'processing');
  await enterCrm(OWNER, '/orders');
  const row = page.getByRole('row', { name: invoice(second) });
  const rowBox = await row.boundingBox();
  await select(page, first);
  await expect(page.getByText('1 selected')).toBeVisible();
  expect(await row.boundingBox()).toEqual(rowBox);

  await page.getByRole('button', { name: 'Bulk Actions' }).click();
  platform.store.get(faults).add({ path: '/crm/api/v1/', cut: true });
  await page.getByRole('menuitem', { name: 'Hold', exact: true }).click();
  const failures = page.getByRole('main').getByText('cannot be reached');
  await expect(failures).toHaveCount(2, JOB);
  // The trial click fails if something covers the message.
  for (const failure of await failures.all()) await failure.click({ trial: true });
});

test('the result of a courier booking is shown even after leaving the page', async ({
  page,
  platform,
  enterCrm,
}) => {
  const [first = 0, second = 0] = idsIn(platform, 'approved');
  await enterCrm(OWNER, '/orders?workflow=approved');
  await select(page, first);
  await select(page, second);
  await page.getByRole('button', { name: 'Bulk Actions' }).click();
  await page.getByRole('menuitem', { name: 'Bulk book (2)' }).click();
  await expect(page.getByRole('combobox', { name: 'Courier' })).toHaveValue('Shonar Fleet');
  await seeNotice(page, 'Sending 2 order(s) to the courier…', () =>
    page.getByRole('button', { name: 'Enqueue booking' }).click(),
  );
  await seeNotice(page, '2 booked at the courier', () =>
    page.getByRole('link', { name: 'Upselling' }).first().click(),
  );
});

test('a courier typed before the list has loaded is selected', async ({ page, platform, enterCrm }) => {
  const [first = 0] = idsIn(platform, 'approved');
  await enterCrm(OWNER, '/orders?workflow=approved');
  await select(page, first);
  platform.store.get(faults).add({ path: '/crm/api/v1/couriers/', delay: 2000 });
  await page.getByRole('button', { name: 'Bulk Actions' }).click();
  await page.getByRole('menuitem', { name: 'Bulk book (1)' }).click();
  const courier = page.getByRole('combobox', { name: 'Courier' });
  await courier.fill('padma');
  await courier.press('Tab');
  await expect(courier).toHaveValue('Padma Transit');
});

test('"Keep 1" shows all orders with the same phone number except the newest', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/orders?column=all');
  await page.getByRole('button', { name: 'Duplicates' }).click();
  await seeNotice(page, 'Open a specific column first', () =>
    page.getByRole('button', { name: 'Keep 1' }).click(),
  );

  await columnTab(page, 'Processing').first().click();
  await page.getByRole('button', { name: 'Keep 1' }).click();
  const phones = new Map<string, number[]>();
  for (const id of idsIn(platform, 'processing')) {
    const { phone } = orderTable(platform).get(id).receiver;
    phones.set(phone, [...(phones.get(phone) ?? []), id]);
  }
  const extras = [...phones.values()].flatMap((ids) => ids.slice(1)).sort((one, other) => other - one);
  await expect(page.getByText(`Keep 1 active — showing ${extras.length} extras`)).toBeVisible();
  await expect(rowsOf(page).getByRole('link', { name: /^INV/ })).toHaveText(extras.map(invoice));
  await page.getByRole('button', { name: 'Clear Keep 1' }).click();
  await expect(page.getByText('Duplicates filter is on')).toBeVisible();
});

test('orders can be moved to the recycle bin and deleted permanently', async ({
  page,
  platform,
  enterCrm,
}) => {
  const [first = 0, second = 0] = idsIn(platform, 'processing');
  await enterCrm(OWNER, '/orders');
  const row = page.getByRole('row', { name: invoice(first) });
  await row.getByRole('button', { name: 'Recycle' }).click();
  await expect(page.getByText(`Move order ${invoice(first)} to Recycle Bin?`)).toBeVisible();
  await expect(page.getByRole('button', { name: 'Cancel', exact: true })).toBeFocused();
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect(row).toBeHidden();

  await select(page, second);
  await expect(page.getByText('1 selected')).toBeVisible();
  await page.getByRole('main').getByRole('button', { name: 'Recycle', exact: true }).first().click();
  await seeNotice(page, 'Recycled 1 order(s)', () => page.getByRole('button', { name: 'Confirm' }).click());

  await page.getByRole('button', { name: 'Recycle bin' }).first().click();
  await select(page, first);
  await select(page, second);
  await expect(page.getByRole('button', { name: 'Bulk Actions' })).toBeHidden();
  platform.store.get(faults).add({
    path: `/crm/api/v1/orders/${second}/delete/`,
    status: 409,
    body: { error: { code: 'in_use', message: 'A parcel is on its way.' } },
  });
  await page.getByRole('button', { name: 'Delete', exact: true }).click();
  await seeNotice(page, 'A parcel is on its way.', () =>
    page.getByRole('button', { name: 'Confirm' }).click(),
  );
  await expect(page.getByText('1 selected')).toBeVisible();
  await expect(row).toBeHidden();
  expect(orderTable(platform).find(first)).toBeUndefined();
});

test('a row click opens the order as configured, and going back scrolls to the row', async ({
  page,
  platform,
  enterCrm,
}) => {
  const order = idsIn(platform, 'processing')[40] ?? 0;
  await enterCrm(OWNER, '/orders');
  const row = page.getByRole('row', { name: invoice(order) });
  await page.getByRole('button', { name: 'Table fields — show & order' }).click();
  await page.getByRole('switch', { name: 'Order quick view' }).click();
  await page.keyboard.press('Escape');

  await row.locator('[data-column="qty"]').click();
  const dialog = page.getByRole('dialog', { name: 'Order quick view' });
  await expect(dialog.getByRole('heading', { name: invoice(order) })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(dialog).toBeHidden();

  await page.getByRole('button', { name: 'Table fields — show & order' }).click();
  await page.getByRole('switch', { name: 'Row click opens full page' }).click();
  await page.keyboard.press('Escape');
  await row.locator('[data-column="qty"]').click();
  await expect(page.getByRole('heading', { name: invoice(order) })).toBeVisible();
  await page.goBack();
  await expect(row).toBeInViewport();
});

test('managers can reorder the columns by keyboard', async ({ page, enterCrm }) => {
  await enterCrm(OWNER, '/orders');
  await page.getByRole('button', { name: 'Status settings' }).click();
  await page.getByRole('switch', { name: 'Edit status config' }).click();
  await page.keyboard.press('Escape');
  const labels = page.getByRole('navigation', { name: 'Status' }).locator('[title]:not([title^=Edit])');
  await expect(labels.first()).toContainText('Processing');
  await labels.nth(0).focus();
  await page.keyboard.press('Space');
  // The first arrow key may be pressed before the positions are measured.
  await expect(async () => {
    await page.keyboard.press('ArrowRight');
    await expect(page.getByText('Place 2 of 9')).toBeAttached({ timeout: 2000 });
  }).toPass();
  await page.keyboard.press('Space');
  await expect(labels.nth(1)).toContainText('Processing');
  await expect(labels.last()).toContainText('All Orders');
});

test('a list that fails to load shows the error and can be retried', async ({ page, enterCrm }) => {
  const list = /\/api\/v1\/orders\/\?page_size=50/;
  await page.route(list, (route) =>
    route.fulfill({ status: 503, json: { error: { message: 'Moving house.' } } }),
  );
  await enterCrm(OWNER, '/orders');
  const table = page.getByRole('table');
  await expect(table.getByRole('alert')).toContainText('Moving house.');
  await expect(page.getByText('Showing')).toBeHidden();
  await page.unroute(list);
  await table.getByRole('button', { name: 'Retry' }).click();
  await expect(rowsOf(page).first()).toBeVisible();
});
