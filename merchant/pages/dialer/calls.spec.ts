import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { orders } from '../../../services/crm/orders/orders';

const OWNER = 'rahima@honey.example';

test('a call list is imported once, and only contacts who may be called can be dialled', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/odm');
  await page.getByLabel('List name').fill('Eid');
  await page.getByLabel('CSV text').fill('phone,name\n01711000014,Never\n017335,Short\n01612345678,Mitu\n');
  platform.store.get(faults).add({ path: '/crm/api/v1/odm/import/', method: 'POST', lost: true });
  await page.getByRole('button', { name: 'Import list' }).click();
  await expect(page.getByRole('heading', { name: /^Members — Eid/ })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Open' })).toHaveCount(2);
  await expect(page.getByRole('row', { name: /Never|Short/ }).getByRole('link')).toHaveCount(0);
  await page.getByRole('row', { name: /Mitu/ }).getByRole('link', { name: 'Dial' }).click();

  await page.getByText('Preview (confirm first)').click();
  await page.getByRole('button', { name: 'Place call' }).click();
  const call = page.getByRole('region', { name: 'Active call' });
  await expect(call).toContainText('01612345678');
  await call.getByRole('button', { name: 'Confirm dial' }).click();
  await expect(call).toContainText('ringing');
  await call.getByRole('button', { name: 'Mock → completed' }).click();
  await expect(call).toContainText('completed');
  await call.getByRole('combobox', { name: 'Disposition' }).click();
  await page.getByRole('option', { name: /call_back/ }).click();
  await call.getByRole('button', { name: 'Apply disposition' }).click();
  await expect(call).toContainText('Disposition id 2 recorded');
});

test('pressing 1 in an IVR call confirms the order, and pressing 2 cancels no shipped order', async ({
  page,
  platform,
  enterCrm,
}) => {
  const { all } = platform.store.company(1).get(orders);
  const pending = all.findLast(({ status_code }) => status_code === 'pending');
  const shipped = all.findLast(({ status_code }) => status_code === 'shipped');
  await enterCrm(OWNER, '/ivr');
  const start = page.getByRole('button', { name: 'Start IVR call' });
  await page.getByLabel('Order ID').fill('12a');
  await expect(start).toBeDisabled();
  await page.getByLabel('Order ID').fill(String(shipped?.id));
  await start.click();
  await expect(page.getByRole('alert')).toContainText('neither pending nor no_response');
  await page.getByLabel('Order ID').fill(` ${pending?.id} `);
  await start.click();
  const call = page.getByRole('region', { name: 'Active IVR call' });
  const press = call.getByRole('button', { name: '1 · confirm_order' });
  platform.store.get(faults).add({ path: '/crm/api/v1/ivr/calls/', method: 'POST', lost: true, times: 2 });
  await press.click();
  await expect(call.getByRole('alert')).toContainText('cannot be reached');
  await press.click();
  await expect(call).toContainText('Last mock digit: 1');
  await expect(call).toContainText('completed');
  expect(pending?.status_code).toBe('confirmed');

  // While it rings, staff reach the customer and ship the order.
  const other = all.findLast(({ status_code }) => status_code === 'no_response');
  await page.getByLabel('Order ID').fill(String(other?.id));
  await start.click();
  await expect(call).toContainText(`order #${other?.id}`);
  Object.assign(other ?? {}, { status_code: 'shipped' });
  await call.getByRole('button', { name: '2 · cancel_order' }).click();
  await expect(call.getByRole('alert')).toContainText('is shipped');
  expect(other?.status_code).toBe('shipped');
});
