import { boundaryTime } from '../../core/days';
import { Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import type { Member } from '../../people';
import { checkBooksOpen } from '../orders/changes';
import { replacementLine, swapItem } from '../orders/orderEdits';
import { placeOrder } from '../orders/ordering';
import { type Order, orders } from '../orders/orders';
import { checkItemsOpen } from '../orders/statuses';
import { createProduct } from '../stock/products';
import { contacts, EMPTY_AREA, placeIn } from './contacts';
import { findEarlierOrder, type ImportRow, importKey, type productsByName, type RowData } from './importRows';
import { addLead } from './leads';
import { placements } from './salesBuckets';

export type DuplicateAction = 'skip' | 'update' | 'create_new' | 'review';
export type Outcome = 'created' | 'updated' | 'skipped' | 'failed';

interface Wishes {
  /** What to do with a row that repeats an existing order. */
  action: DuplicateAction;
  bucket: string;
  onContact(): void;
}

type Goods = ReturnType<typeof productsByName>;

/** Creates or updates an order from a row, and puts its customer into the bucket. Errors are stored with the row. */
export function importRow(
  company: Store,
  user: Member,
  goods: Goods,
  row: ImportRow,
  wishes: Wishes,
): Outcome {
  const { action } = wishes;
  if (row.status === 'duplicate' && (action === 'skip' || action === 'review')) return 'skipped';
  try {
    const known = action === 'update' ? findEarlierOrder(company, goods, row.normalized_data) : undefined;
    if (known) update(company, goods, known, row.normalized_data);
    else create(company, user, goods, row.normalized_data, wishes);
    // The error only concerned an optional value, so the row was imported without it.
    if (row.status === 'error') row.status = 'warning';
    return known ? 'updated' : 'created';
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    row.status = 'error';
    row.problems.push({ problem: error.message });
    return 'failed';
  }
}

function lineOf(company: Store, goods: Goods, { product_sku, unit_price, qty }: RowData) {
  const sku = product_sku.toLowerCase();
  const known = goods.get(sku);
  if (known) return { ...known, qty, unit_price: Number(unit_price) };
  const { id } = createProduct(company, { sku: product_sku, name_bn: product_sku, sell_price: unit_price });
  goods.set(sku, { product_id: id, variant_id: null, price: Number(unit_price) });
  return { product_id: id, variant_id: null, qty, unit_price: Number(unit_price) };
}

const shippingAddress = ({ address, area }: RowData) => [address, area].filter(Boolean).join(', ');

function create(
  company: Store,
  user: Member,
  goods: Goods,
  data: RowData,
  { bucket, onContact }: Wishes,
): void {
  const { phone, full_name, address, customer_type, tags } = data;
  const place = { ...EMPTY_AREA, district: data.district };
  const line = lineOf(company, goods, data);
  const book = company.get(contacts);
  let contact = book.byPhone(phone);
  if (!contact) {
    const area = data.area || null;
    const fields = { full_name, primary_phone: phone, place, area, address, customer_type, tags };
    contact = book.create({ ...fields, roles: ['customer'] });
    onContact();
  }
  const order = placeOrder(company, {
    contact_id: contact.id,
    receiver: { name: full_name, phone, address: shippingAddress(data), place },
    items: [line],
    source: 'manual',
    status_code: 'preorder',
    order_note: data.order_note,
    user_id: user.user_id,
  });
  order.idempotency_key = importKey(data.order_ref);
  if (data.placed_at)
    order.placed_at = Math.min(order.placed_at, boundaryTime(data.placed_at, 'first') + NOON);
  // The telesales board keeps its raw data as leads.
  if (bucket === 'raw_data')
    addLead(company, { full_name, primary_phone: phone, address, source: 'bulk_upload' });
  else company.get(placements).set(contact.id, bucket);
}

const NOON = 12 * 3_600_000;

/** Updates the receiver and the item of an order from a row. */
function update(company: Store, goods: Goods, order: Order, data: RowData): void {
  const line = lineOf(company, goods, data);
  const old = order.items.find(({ product_id }) => product_id === line.product_id);
  const variant_id = line.variant_id ?? old?.variant_id;
  if (old && variant_id) swapItem(company, order, old.id, { ...line, variant_id });
  else if (old) {
    // The line was imported without a variant, so it can also be changed without one.
    checkBooksOpen(order);
    checkItemsOpen(order.status_code);
    Object.assign(old, replacementLine(company, old, line));
  }
  const { receiver } = order;
  company.get(orders).setReceiver(order, {
    ...receiver,
    name: data.full_name,
    address: data.address ? shippingAddress(data) : receiver.address,
    place: placeIn(receiver.place, data.district || undefined),
  });
}
