import type { Locator } from '@playwright/test';
import { expect, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';
import { outbox } from '../../../../services/core/outbox';
import { orders } from '../../../../services/crm/orders/orders';
import { contacts } from '../../../../services/crm/sales/contacts';
import { leads } from '../../../../services/crm/sales/leads';
import { salesBoard } from '../../../../services/crm/sales/salesRows';
import { subStatuses } from '../../../../services/crm/sales/subStatuses';
import { members } from '../../../../services/people';

const OWNER = 'rahima@honey.example';
const AGENT = 'arif@honey.example';
const BOARD = '/crm/api/v1/contacts/tellysales-status/';

test('contacts can be assigned to agents, who can call them and create an order', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const agent = company.get(members).find(({ email }) => email === AGENT);
  if (agent) agent.role = 'telesales';
  const waiting = () => salesBoard(company).get('incomplete_cancelled')?.length ?? 0;
  const before = waiting();
  const rows = page.getByRole('main').locator('tbody tr[data-place]');
  const tab = page.getByRole('navigation', { name: 'Statuses' }).getByRole('button', { name: 'Cancelled' });

  await enterCrm(OWNER, '/tellysales');
  const assignTo = async (rowIndexes: number[], name: string) => {
    for (const index of rowIndexes) await rows.nth(index).getByRole('checkbox').click();
    await page.getByRole('button', { name: `Assign ${rowIndexes.length} selected`, exact: true }).click();
    await page.getByRole('combobox', { name: 'Assign to employee' }).selectOption(name);
    await page.getByRole('button', { name: 'Assign', exact: true }).click();
  };
  platform.store.get(faults).add({
    path: `${BOARD}assign/`,
    status: 409,
    body: { error: { message: 'Somebody else is dealing them out.', code: 'busy' } },
  });
  await assignTo([0, 1], 'Arif Hossain');
  await expect(page.getByRole('alert')).toHaveText('Somebody else is dealing them out.');
  await page.getByRole('button', { name: 'Assign', exact: true }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await assignTo([2], 'Mitu Saha');
  await expect(rows.nth(1)).toContainText('Arif Hossain');
  await expect(rows.nth(2)).toContainText('Mitu Saha');

  await enterCrm(AGENT, '/tellysales?assigned_user=me');
  await expect(rows.first().getByRole('checkbox')).toHaveCount(0);
  await rows.first().getByRole('button', { name: 'Call', exact: true }).last().click();
  await expect(page.getByText('Call initiated')).toBeVisible();
  await rows
    .first()
    .getByRole('button', { name: /^Expand row/ })
    .click();
  await page.getByRole('combobox', { name: 'Quick note' }).click();
  await page.getByRole('option', { name: 'Customer will call back' }).click();
  await page.getByRole('button', { name: 'Add note' }).click();
  await expect(page.getByRole('region', { name: 'Notes' }).getByRole('listitem')).toHaveText(
    'Customer will call back',
  );

  const takeOrder = page.getByRole('main').getByRole('link', { name: 'Create Order' });
  await takeOrder.click();
  await expect(page.getByLabel('Ship name')).not.toHaveValue('');
  // Back restores the expanded row.
  await page.goBack();
  await takeOrder.click();
  const choose = async (field: Locator, option: string) => {
    await field.fill(option);
    await page.keyboard.press('Enter');
  };
  await choose(page.getByRole('combobox', { name: 'Source' }), 'Call');
  await page.getByRole('textbox', { name: 'Address' }).fill('House 4');
  await choose(page.getByRole('combobox', { name: 'Product' }), 'GHE-COW-1KG');
  await page.getByRole('button', { name: 'Add item' }).click();
  await choose(page.getByRole('combobox', { name: 'Product' }).last(), 'HNY-COM');
  await page.getByRole('button', { name: 'Save' }).click();
  await page.waitForURL(/\/orders\/\d+$/);
  const sold = company.get(orders).all.at(-1);
  expect(sold).toMatchObject({ created_by: agent?.user_id });

  // The customer is no longer on the list of people to call, and the statistics include the agent's sale.
  await page.goto('/crm/tellysales');
  await expect(tab).toContainText(String(before - 1));
  expect(waiting()).toBe(before - 1);
  const added = company
    .get(orders)
    .all.filter(({ recycled }) => !recycled)
    .flatMap(({ created_by, items }) => items.slice(1).map(({ added_by }) => added_by ?? created_by))
    .filter((userId) => userId === agent?.user_id).length;
  await page.goto('/crm/tellysales/kpi');
  for (const day of ['From', 'To']) await page.getByLabel(day, { exact: true }).fill('');
  const figures = page.getByRole('row', { name: 'Arif Hossain' }).getByRole('cell');
  await expect(figures.nth(1)).toHaveText(String(added));
});

test('warns if an SMS may have been sent already, and does not show a failed list as empty', async ({
  page,
  platform,
  enterCrm,
}) => {
  const fault = platform.store.get(faults);
  fault.add({ path: BOARD, method: 'GET', status: 500, html: true, times: 20 });
  fault.add({ path: '/crm/api/v1/contacts/data-queues/', status: 500, times: 20 });
  await enterCrm(OWNER, '/tellysales?bucket=raw_data');
  const retry = page.getByRole('table').getByRole('button', { name: 'Retry' });
  const tabs = page.getByRole('navigation', { name: 'Statuses' });
  const retryTabs = tabs.getByRole('button', { name: 'Retry' });
  await retry.waitFor();
  await retryTabs.waitFor();
  await expect(page.getByText('No records in this bucket.')).toBeHidden();
  fault.clear();
  await retry.click();
  await retryTabs.click();
  await expect(tabs.getByRole('button', { name: 'Data queue 1' })).toBeVisible();

  const row = page.getByRole('main').locator('tbody tr[data-place]').first();
  await row.getByRole('button', { name: 'SMS' }).click();
  const sent = () => platform.store.get(outbox).sent.filter(({ text }) => text === 'Eid offer').length;
  fault.add({ path: `${BOARD}lead/`, method: 'POST', lost: true });
  await page.getByRole('textbox', { name: 'Message body' }).fill('Eid offer');
  await page.getByRole('button', { name: 'Send' }).dblclick();
  await expect(page.getByRole('dialog').getByRole('alert')).toContainText('may have gone out');
  expect(sent()).toBe(1);
  await expect(page.getByRole('textbox', { name: 'Message body' })).toHaveValue('Eid offer');
});

test('warns before overwriting the status of a contact that another user has changed', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/tellysales?bucket=raw_data');
  const lead = platform.store.company(1).get(leads).at(-1);
  const status = page.getByRole('combobox', { name: `Change lead sub-status: ${lead?.full_name}` }).first();
  await expect(status).toHaveValue('new');
  Object.assign(lead ?? {}, { sub_status: 'interested' });
  await status.selectOption('no_answer');
  await expect(page.getByText('Somebody else has changed this meanwhile.')).toBeVisible();
  await expect(status).toHaveValue('interested');
  expect(lead?.sub_status).toBe('interested');
  await status.selectOption('no_answer');
  await expect.poll(() => lead?.sub_status).toBe('no_answer');

  // The same applies to the stage of a customer with an order.
  await page.getByRole('navigation', { name: 'Statuses' }).getByRole('button', { name: 'Cancelled' }).click();
  const company = platform.store.company(1);
  const stages = company.get(subStatuses);
  const [theirs, mine] = ['reseller', 'retailer'].map((name) => stages.find(({ code }) => code === name));
  const row = page.getByRole('main').locator('tbody tr[data-place]').first();
  // `innerText` is empty for rows that the browser hasn't rendered yet.
  const invoice = await row.getByRole('link', { name: /^INV-/ }).textContent();
  const order = company.get(orders).all.find(({ id }) => id === Number(invoice?.match(/\d+/)));
  const customer = company.get(contacts).get(order?.contact_id ?? 0);
  const move = async () => {
    await row.getByRole('button', { name: 'Change', exact: true }).click();
    await page.getByRole('menuitem', { name: mine?.label_bn, exact: true }).click();
  };
  Object.assign(customer, { sub_status_id: theirs?.id });
  await move();
  // Shown after the refetch that follows the refusal.
  await expect(row).toContainText('Reseller');
  expect(customer.sub_status_id).toBe(theirs?.id);
  await move();
  await expect.poll(() => customer.sub_status_id).toBe(mine?.id);
});
