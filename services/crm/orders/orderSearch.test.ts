import { expect, test } from 'vitest';
import { dayOf } from '../../../common/values/days';
import { startOfDay } from '../../core/days';
import { Store } from '../../core/store';
import { members } from '../../people';
import { orderSettings } from '../settings/settings';
import { boardColumns, duplicateGroups, keepNewest } from './board';
import { findOrders, visibleOrders } from './orderSearch';
import { grandTotal, type Order, orders } from './orders';

const company = new Store().company(1);
const [owner, , agent] = company.get(members);
if (!owner || !agent) throw new Error('The sample company has no staff');
const all = company.get(orders).all;
const today = dayOf(Date.now());

test('the sample company is large and busy today', () => {
  expect(all.length).toBeGreaterThanOrEqual(20_000);
  expect(all.filter(({ placed_at }) => placed_at >= startOfDay(Date.now())).length).toBeGreaterThan(50);
  expect(Math.max(...all.map(({ placed_at }) => placed_at))).toBeLessThanOrEqual(Date.now());
});

test.each(['raw', 'approved'] as const)(
  'the order counts of the %s columns match their order lists',
  (workflow) => {
    const { columns, assigned_count, unassigned_count } = boardColumns(company, owner, workflow, {});
    for (const { column_key, count, is_virtual, duplicate_order_count } of columns) {
      const view = { workflow_code: workflow, workflow_column_key: column_key };
      expect([column_key, count]).toEqual([column_key, findOrders(company, owner, view).length]);
      if (is_virtual || column_key === 'incomplete') continue;
      const shared = findOrders(company, owner, { ...view, show_duplicates: true });
      expect([column_key, duplicate_order_count]).toEqual([column_key, shared.length]);
    }
    const count = (test: (column: (typeof columns)[number]) => boolean) =>
      columns.filter(test).reduce((sum, column) => sum + column.count, 0);
    const whole = count(({ column_key }) => column_key === 'all');
    expect(count(({ is_virtual }) => !is_virtual)).toBe(whole);
    expect(assigned_count + unassigned_count).toBe(whole);
  },
);

test.each<[string, Parameters<typeof findOrders>[2], (order: Order) => boolean]>([
  [
    'filters combine',
    { workflow_code: 'raw', source: 'CALL', unassigned: true, status_code: 'preorder' },
    (order) => order.source === 'CALL' && order.assigned_user === null && order.status_code === 'preorder',
  ],
  [
    'a day ends at midnight in Bangladesh',
    { placed_at_gte: today, placed_at_lte: today },
    ({ placed_at }) => dayOf(placed_at) === today,
  ],
  [
    'a phone number is found in any format',
    { phone: '+880 1711-000012' },
    ({ receiver }) => receiver.phone === '01711000012',
  ],
  [
    'a search finds a part of a phone number',
    { q: '711-00001' },
    ({ receiver }) => receiver.phone.includes('71100001'),
  ],
  [
    'a search finds only orders with all its words',
    { q: 'hny-com akter' },
    ({ receiver, items }) =>
      receiver.name.toLowerCase().includes('akter') && items.some(({ product_id }) => product_id === 5),
  ],
])('%s', (_, filters, belongs) => {
  const found = findOrders(company, owner, filters);
  expect(found.length).toBeGreaterThan(0);
  expect(found.map(({ id }) => id).sort()).toEqual(
    visibleOrders(company, owner)
      .filter(belongs)
      .map(({ id }) => id)
      .sort(),
  );
});

test('the filter for upselling also finds orders that staff entered as upselling', () => {
  const [order] = findOrders(company, owner, { source: 'CALL' });
  Object.assign(order ?? {}, { source: 'UPSELL' });
  expect(findOrders(company, owner, { source: 'UPSELLING' })).toContain(order);
});

test('orders are sorted by total if requested, and newest first by default', () => {
  const totals = findOrders(company, owner, { source: 'TIKTOK', ordering: 'grand_total' }).map(grandTotal);
  expect(totals).toEqual([...totals].sort((one, other) => one - other));
  const ids = findOrders(company, owner, { source: 'TIKTOK' }).map(({ id }) => id);
  expect(ids).toEqual([...ids].sort((one, other) => other - one));
});

test('removing duplicates keeps the newest order of each phone number', () => {
  const view = {
    workflow_code: 'raw',
    workflow_column_key: 'processing',
    duplicates_scope: 'column',
  } as const;
  const groups = duplicateGroups(visibleOrders(company, owner), 'raw', 'processing', 'column');
  const { extras, kept } = keepNewest(company, owner, view);
  expect(kept).toBe(groups.length);
  expect(extras.length).toBe(groups.flat().length - kept);
  for (const group of groups) expect(extras).not.toContain(group.reduce((a, b) => (a.id > b.id ? a : b)));
});

test('in assigned mode an agent sees only their own part of the order queue', () => {
  company.get(orderSettings).assigned_mode = true;
  const raw = findOrders(company, agent, { workflow_code: 'raw' });
  expect(raw.length).toBeGreaterThan(0);
  expect(raw.every(({ assigned_user }) => assigned_user === agent.user_id)).toBe(true);
  expect(findOrders(company, agent, { workflow_code: 'approved' }).length).toBe(
    findOrders(company, owner, { workflow_code: 'approved' }).length,
  );
  expect(boardColumns(company, agent, 'raw', {}).assigned_scope_restricted).toBe(true);
  expect(boardColumns(company, owner, 'raw', {}).assigned_scope_restricted).toBe(false);
});
