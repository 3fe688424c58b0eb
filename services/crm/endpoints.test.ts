import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import analyticsArea from '../areas/crm/figures/analytics';
import automationArea from '../areas/crm/inbox/automation';
import campaignsArea from '../areas/crm/inbox/campaigns';
import workRulesArea from '../areas/crm/inbox/workRules';
import bulkArea from '../areas/crm/orders/bulk';
import orderSettingsArea from '../areas/crm/orders/orderSettings';
import ordersArea from '../areas/crm/orders/orders';
import paymentsArea from '../areas/crm/orders/payments';
import shippingArea from '../areas/crm/orders/shipping';
import workflowsArea from '../areas/crm/orders/workflows';
import contactsArea from '../areas/crm/sales/contacts';
import settlementsArea from '../areas/crm/settings/settlements';
import storesArea from '../areas/crm/settings/stores';
import funnelsArea from '../areas/crm/stock/funnels';
import { createApp } from '../core/app';
import { logins } from '../core/logins';
import { Store } from '../core/store';
import { members } from '../people';
import { findOrders } from './orders/orderSearch';
import { products } from './stock/products';

const store = new Store();
const app = createApp(store, [
  ...ordersArea,
  ...workflowsArea,
  ...bulkArea,
  ...contactsArea,
  ...paymentsArea,
  ...shippingArea,
  ...analyticsArea,
  ...automationArea,
  ...campaignsArea,
  ...funnelsArea,
  ...orderSettingsArea,
  ...settlementsArea,
  ...storesArea,
  ...workRulesArea,
]);
const [OWNER, AGENT] = [1, 3].map((user_id) => {
  const claims = { tenant_id: 1, user_id };
  const { access_token } = store.get(logins).open('crm', claims, new Request('http://localhost'));
  return { Authorization: `Bearer ${access_token}` };
});

async function call(method: string, path: string, body?: unknown, headers: Record<string, string> = {}) {
  const response = await app.request(`/crm/api/v1${path}`, {
    method,
    headers: {
      ...OWNER,
      ...(body !== undefined && { 'Content-Type': 'application/json' }),
      ...headers,
    },
    ...(body !== undefined && { body: JSON.stringify(body) }),
  });
  const text = await response.text();
  return { status: response.status, body: text ? JSON.parse(text) : null };
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
});
afterEach(() => {
  vi.useRealTimers();
});

const ORDER = {
  contact_id: 1,
  ship_name: 'Nusrat Jahan',
  ship_phone: '01711000001',
  ship_address: 'Road 5',
  source: 'CALL',
  status_code: 'preorder',
  items: [{ product_id: 5, qty: '1' }],
};

test.each<[string, string, string, unknown?, Record<string, string>?]>([
  ['an unknown filter', 'GET', '/orders/?colour=red'],
  ['an empty filter', 'GET', '/orders/?q='],
  ['a filter flag with the value 0', 'GET', '/orders/?unassigned=0'],
  ['an unknown field', 'POST', '/orders/', { ...ORDER, workflow_code: 'raw' }],
  ['an amount sent as a number', 'POST', '/orders/', { ...ORDER, discount: 10 }],
  ['an empty text', 'POST', '/orders/', { ...ORDER, order_note: '' }],
  ['an item without its size', 'POST', '/orders/', { ...ORDER, items: [{ product_id: 1, qty: '1' }] }],
  ['more discount than the goods cost', 'POST', '/orders/', { ...ORDER, discount: '950.01' }],
  ['an order without items', 'POST', '/orders/', { ...ORDER, items: [] }],
  ['"recycle" with parameters', 'POST', '/orders/bulk/', { order_ids: [5], action: 'recycle', params: {} }],
  ['"cancel" without parameters', 'POST', '/orders/bulk/', { order_ids: [5], action: 'cancel' }],
  ['a note and a receiver at once', 'PATCH', '/orders/20000/', { order_note: 'x', ship_name: 'y' }],
  ['an unexpected body', 'POST', '/orders/20000/recycle/', {}],
  ['a URL without its last slash', 'GET', '/orders/20000'],
  [
    'a reference without its header',
    'POST',
    '/payments/',
    {
      order_id: 20000,
      gateway: 'bkash',
      amount: '1',
      kind: 'advance',
      txn_ref: 'A',
    },
  ],
])('%s is rejected with 400', async (_, method, path, body, headers) => {
  expect(await call(method, path, body, headers)).toMatchObject({
    status: 400,
    body: { error: { message: expect.any(String) } },
  });
});

test.each<[path: string, body?: unknown, method?: string]>([
  ['/payments/1/refunds/', { amount: '10', reason: 'x' }],
  ['/payments/', { order_id: 20000, gateway: 'cash', amount: '10', kind: 'advance' }],
  ['/orders/20000/', { order_note: 'x' }, 'PATCH'],
  ['/orders/20000/returns/', { reason_code: 'other', courier_charge: '0' }],
  ['/orders/20000/override-status/', { to_status_code: 'rts', reason: 'x' }],
  ['/orders/bulk/', { order_ids: [20000], action: 'recycle' }],
  ['/advanced-settings/', { toggles: { order_delete_enabled: true } }, 'PATCH'],
  ['/analytics/net-profit/', undefined, 'GET'],
  ['/store-connections/', undefined, 'GET'],
  ['/automation/kill-switch/', { kill_switch: true }],
  ['/campaigns/1/send-segment/', {}],
])('an agent gets 403 for %s', async (path, body, method = 'POST') => {
  expect(await call(method, path, body, AGENT)).toMatchObject({
    status: 403,
    body: { error: { code: 'permission_denied' } },
  });
});

test('an agent can create an order with an advance payment', async () => {
  const { body: order } = await call('POST', '/orders/', ORDER, AGENT);
  const advance = { order_id: order.id, gateway: 'cash', amount: '100', kind: 'advance' };
  expect((await call('POST', '/payments/', advance, AGENT)).status).toBe(200);
});

test.each([
  [200, true],
  [403, false],
])('an agent gets %i for recycling duplicate orders with dry_run %s', async (status, dry_run) => {
  const params = {
    workflow_code: 'raw',
    workflow_column_key: 'processing',
    duplicates_scope: 'column',
    keep: 'newest',
    dry_run,
  };
  const body = { action: 'recycle_duplicates_keep_one', params };
  expect((await call('POST', '/orders/bulk/', body, AGENT)).status).toBe(status);
});

test('replacing an address clears the fields that the new one doesn’t have', async () => {
  const { body: created } = await call('POST', '/orders/', {
    ...ORDER,
    ship_district: 'Dhaka',
    ship_city_corporation: 'Dhaka North City Corporation',
    ship_thana: 'Mirpur',
  });
  const { ship_name, ship_phone, ship_address } = ORDER;
  const { body: changed } = await call('PATCH', `/orders/${created.id}/`, {
    ship_name,
    ship_phone,
    ship_address,
    ship_district: 'Bogura',
    ship_city_corporation: null,
    ship_thana: 'Bogura Sadar',
  });
  expect(changed).toMatchObject({
    ship_district: 'Bogura',
    ship_city_corporation: '',
    ship_thana: 'Bogura Sadar',
  });
});

test('a bulk move runs in the background, reports its progress, and skips invalid orders', async () => {
  const inColumn = (workflow_column_key: string) => {
    const company = store.company(1);
    const [user] = company.get(members);
    return user ? findOrders(company, user, { workflow_column_key }).map(({ id }) => id) : [];
  };
  const order_ids = [...inColumn('processing').slice(0, 5), ...inColumn('delivered').slice(0, 1)];
  const params = { to_workflow_code: 'approved', to_column_key: 'approved', reason: 'bulk confirm' };
  const { body: job } = await call('POST', '/orders/bulk-move-async/', { order_ids, params });
  const states = [];
  for (let read = 0; read < 5; read++) {
    states.push((await call('GET', `/orders/bulk-jobs/${job.job_id}/`)).body);
    vi.advanceTimersByTime(1000);
  }
  expect(states.map(({ state }) => state)).toEqual([
    'PROGRESS',
    'PROGRESS',
    'PROGRESS',
    'SUCCESS',
    'SUCCESS',
  ]);
  expect(states[3]).toMatchObject({ succeeded: 5, failed: 1, total: 6 });
  expect(states[3].results.at(-1)).toMatchObject({ ok: false, error_code: 'invalid_transition' });

  const closed = await call('POST', '/orders/bulk-move-async/', { order_ids: [1], params });
  vi.advanceTimersByTime(1000);
  expect((await call('GET', `/orders/bulk-jobs/${closed.body.job_id}/`)).body).toMatchObject({
    state: 'FAILURE',
    error: expect.stringContaining('closed'),
  });
});

test('courier bookings can succeed, succeed on a retry, fail, or be rejected as duplicates', async () => {
  const { body: list } = await call('GET', '/orders/?workflow_code=approved&workflow_column_key=approved');
  const jobs: number[] = [];
  for (const [index, { id }] of list.results.slice(0, 4).entries()) {
    const params = { courier_id: index + 1 };
    const { body } = await call('POST', '/orders/bulk/', { order_ids: [id], action: 'book', params });
    jobs.push(body.results[0].job_id);
  }
  const seen: string[] = [];
  for (let read = 0; read < 4; read++) {
    const { body } = await call('GET', `/courier-jobs/?ids=${jobs.join(',')}`);
    seen.push(body.jobs.map(({ status }: { status: string }) => status).join(' '));
    vi.advanceTimersByTime(2000);
  }
  expect(seen).toEqual([
    'queued queued queued queued',
    'running running running running',
    'succeeded failed dead running',
    'succeeded succeeded dead running',
  ]);
  const again = { order_ids: [list.results[0].id], action: 'book', params: { courier_id: 2 } };
  expect((await call('POST', '/orders/bulk/', again)).body).toMatchObject({
    succeeded: 0,
    failed: 1,
    results: [{ error_code: 'duplicate_booking' }],
  });
});

test('work rules reach all orders in several runs, and create one task for each', async () => {
  const run = async (limit: number) => (await call('POST', '/wfa/evaluate/', { limit })).body.fired;
  const fired = [...(await run(1)), ...(await run(1)), ...(await run(100_000))];
  const tasks = fired.map(({ rule, order_id }) => `${rule} ${order_id}`);
  expect(tasks.length).toBeGreaterThan(2);
  expect(new Set(tasks).size).toBe(tasks.length);
  expect(await run(1)).toEqual([]);
});

test('a board column can be created, given a status, and deleted', async () => {
  const columns = '/order-workflows/raw/columns/';
  const { body: created } = await call('POST', columns, { label_bn: 'উপহার' });
  const path = `${columns}${created.column_key}/`;
  const manage = (body: object) => call('POST', `${path}manage/`, body);
  expect((await manage({ action: 'assign', status_code: 'gift_check' })).status).toBe(200);
  const { body: order } = await call('POST', '/orders/', ORDER);
  await call('PUT', '/order-statuses/transitions/matrix/', {
    from_code: 'preorder',
    to_code: 'gift_check',
    enabled: true,
  });
  await call('POST', `/orders/${order.id}/transition/`, { to_status_code: 'gift_check', via: 'api' });
  expect((await call('GET', `/orders/${order.id}/`)).body.workflow_column_key).toBe(created.column_key);
  expect(await manage({ action: 'hide' })).toMatchObject({
    status: 409,
    body: { error: { code: 'column_in_use' } },
  });

  await call('DELETE', `/orders/${order.id}/delete/`);
  expect((await call('DELETE', path)).status).toBe(409);
  await manage({ action: 'hide' });
  expect((await call('DELETE', path)).status).toBe(204);
  const { body: statuses } = await call('GET', '/order-statuses/');
  expect(statuses.map(({ code }: { code: string }) => code)).not.toContain('gift_check');
});

test('a CSV import creates one contact per phone number', async () => {
  const csv_text = [
    'full_name,primary_phone,district,area,address,customer_type,tags',
    '"Rahman, Abdul",01712345678,Dhaka,,"Road ""5""\nHouse 2",vip,vip|wholesale',
    'রহিমা,+880 1712-345678,,,,,',
    'Nobody,12345,,,,,',
  ].join('\n');
  const { body } = await call('POST', '/contacts/import/', { csv_text });
  const { body: found } = await call('GET', '/contacts/search/?phone=%2B880+1712-345678');
  expect(found.contact).toMatchObject({
    full_name: 'Rahman, Abdul',
    address: 'Road "5"\nHouse 2',
    tags: ['vip', 'wholesale'],
  });
  expect(body).toMatchObject({
    created_count: 1,
    errors: [
      { row: 3, error: 'duplicate_contact', existing_contact_id: found.contact.id },
      { row: 4, phone: '12345' },
    ],
  });
});

test('retrying the same failed store import twice creates one order', async () => {
  const [product] = store.company(1).get(products);
  Object.assign(product ?? {}, { sku: 'GIFT-EID' });
  const retry = () => call('POST', '/store-import-errors/2/retry/', {});
  const [first, second] = [await retry(), await retry()];
  expect(first.body.order_id).toBeGreaterThan(0);
  expect(second.body).toEqual(first.body);
  expect((await call('POST', '/store-import-errors/2/dismiss/', {})).status).toBe(409);
});
