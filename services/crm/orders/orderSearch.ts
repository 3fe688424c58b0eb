import { z } from 'zod';
import { boundaryTime } from '../../core/days';
import { flag, ids, int, text } from '../../core/fields';
import type { Store } from '../../core/store';
import type { Member } from '../../people';
import { personSearch, phoneKey } from '../phones';
import { orderSettings } from '../settings/settings';
import { products } from '../stock/products';
import { permissionsOf } from '../userPermissions';
import { isInColumn } from './columns';
import { invoiceNo } from './orderRecord';
import { grandTotal, isUpsell, type Order, orders } from './orders';

/** A day, or a local date and time. */
const time = z
  .string()
  .regex(
    /^\d{4}-\d{2}-\d{2}(T\d{2}:\d{2}:\d{2})?$/,
    'must be a date, or a date and time without a time zone',
  );

/** The filters that both lists of orders take. */
export const orderFilters = {
  status_code: text.optional(),
  contact_id: int.optional(),
  placed_at_gte: time.optional(),
  placed_at_lte: time.optional(),
  status_updated_at_gte: time.optional(),
  status_updated_at_lte: time.optional(),
  phone: text.optional(),
  source: text.optional(),
  created_by: int.optional(),
  workflow_code: z.enum(['raw', 'approved']).optional(),
  workflow_column_key: text.optional(),
  incomplete_subbucket: text.optional(),
  unassigned: flag.optional(),
  assigned: flag.optional(),
  q: text.optional(),
  ordering: z
    .enum(['-placed_at', 'placed_at', '-grand_total', 'grand_total', '-serial_no', 'serial_no'])
    .optional(),
  show_duplicates: flag.optional(),
  duplicates_scope: z.enum(['column', 'workflow']).optional(),
  recycled: flag.optional(),
  ids: ids.optional(),
};

type Filters = z.output<z.ZodObject<typeof orderFilters>>;

/** Whether the user only sees orders of the queue that are assigned to them. */
export const isRestricted = (company: Store, user: Member): boolean =>
  company.get(orderSettings).assigned_mode && !permissionsOf(user).includes('feature.all_order_list');

/** Orders that the user may see. */
export function visibleOrders(company: Store, user: Member, recycled = false): Order[] {
  const restricted = isRestricted(company, user);
  return company
    .get(orders)
    .all.filter(
      (order) =>
        order.recycled === recycled &&
        !(restricted && order.workflow_code === 'raw' && order.assigned_user !== user.user_id),
    );
}

export function findOrders(company: Store, user: Member, filters: Filters): Order[] {
  const visible = visibleOrders(company, user, filters.recycled);
  const tests = testsOf(company, filters, visible);
  const found = visible.filter((order) => tests.every((passes) => passes(order)));
  return sorted(found, filters.ordering ?? '-placed_at');
}

type Test = (order: Order) => boolean;

function testsOf(company: Store, filters: Filters, visible: Order[]): Test[] {
  const tests: Test[] = [];
  const add = <Value>(value: Value | undefined, test: (value: Value) => Test) => {
    if (value !== undefined) tests.push(test(value));
  };
  add(filters.status_code, (code) => (order) => order.status_code === code);
  add(filters.contact_id, (id) => (order) => order.contact_id === id);
  add(filters.created_by, (id) => (order) => order.created_by === id);
  add(filters.source, (source) => (source === 'UPSELLING' ? isUpsell : (order) => order.source === source));
  add(filters.workflow_code, (code) => (order) => order.workflow_code === code);
  add(filters.workflow_column_key, (key) => (order) => isInColumn(order, filters.workflow_code, key));
  add(filters.incomplete_subbucket, (code) => (order) => order.incomplete_subbucket === code);
  add(filters.unassigned, () => (order) => order.assigned_user === null);
  add(filters.assigned, () => (order) => order.assigned_user !== null);
  add(filters.placed_at_gte, after('placed_at'));
  add(filters.placed_at_lte, notAfter('placed_at'));
  add(filters.status_updated_at_gte, after('status_updated_at'));
  add(filters.status_updated_at_lte, notAfter('status_updated_at'));
  add(filters.phone, (phone) => {
    const key = phoneKey(phone);
    return (order) => phoneKey(order.receiver.phone) === key;
  });
  add(filters.ids, (list) => {
    const wanted = new Set(list);
    return (order) => wanted.has(order.id);
  });
  add(filters.q, (query) => freeSearch(company, query));
  if (filters.show_duplicates) {
    const { workflow_code, workflow_column_key = 'all', duplicates_scope = 'column' } = filters;
    const pool = ordersToCompare(visible, workflow_code, workflow_column_key, duplicates_scope);
    const counts = countPhones(pool);
    const pooled = new Set(pool);
    tests.push((order) => {
      const count = counts.get(phoneKey(order.receiver.phone)) ?? 0;
      return count > (pooled.has(order) ? 1 : 0);
    });
  }
  return tests;
}

type TimeField = 'placed_at' | 'status_updated_at';

const after = (field: TimeField) => (value: string) => {
  const first = boundaryTime(value, 'first');
  return (order: Order) => order[field] >= first;
};

const notAfter = (field: TimeField) => (value: string) => {
  const last = boundaryTime(value, 'last');
  return (order: Order) => order[field] <= last;
};

/** Matches the invoice number, the receiver's name or phone number, or the SKUs. */
function freeSearch(company: Store, query: string): Test {
  const skus = new Map<string, string>();
  for (const product of company.get(products)) {
    skus.set(`${product.id}:`, product.sku);
    for (const { id, sku } of product.variants) skus.set(`${product.id}:${id}`, sku);
  }
  const matchesSearch = personSearch(query);
  return (order) => {
    const goods = order.items.map((item) => skus.get(`${item.product_id}:${item.variant_id ?? ''}`));
    return matchesSearch(`${invoiceNo(order)} ${order.receiver.name} ${goods.join(' ')}`, [
      order.receiver.phone,
    ]);
  };
}

/** Orders to search for duplicates: those of the column, or all of the workflow except cancelled ones. */
export function ordersToCompare(
  visible: readonly Order[],
  workflow: string | undefined,
  column: string,
  scope: 'column' | 'workflow' | 'aggregate',
): Order[] {
  if (scope === 'column') return visible.filter((order) => isInColumn(order, workflow, column));
  return visible.filter(
    (order) =>
      order.status_code !== 'cancelled' && (scope === 'aggregate' || isInColumn(order, workflow, 'all')),
  );
}

export function countPhones(list: readonly Order[]): Map<string, number> {
  const counts = new Map<string, number>();
  for (const { receiver } of list) {
    const key = phoneKey(receiver.phone);
    counts.set(key, (counts.get(key) ?? 0) + 1);
  }
  return counts;
}

function sorted(list: Order[], ordering: string): Order[] {
  const down = ordering.startsWith('-');
  const place = ordering.endsWith('grand_total')
    ? grandTotal
    : ({ placed_at }: Order) => Number(new Date(placed_at));
  return list
    .map((order) => ({ order, place: place(order) }))
    .sort((one, other) => (down ? -1 : 1) * (one.place - other.place || one.order.id - other.order.id))
    .map(({ order }) => order);
}
