import { dayOf, today } from '../../../common/values/days';
import { dayFromNow } from '../../core/days';
import type { Store } from '../../core/store';
import { invoiceNo } from '../orders/orderRecord';
import { type Order, orders } from '../orders/orders';
import { isMobile, readPhone } from '../phones';
import { products } from '../stock/products';
import { contacts, HISTORY_DAYS } from './contacts';
import { isFilled } from './csv';
import { IGNORED_COLUMN } from './importFields';
import { parseDecimal, readDay, readPrice } from './importValues';

/** Parses and validates the rows of an import. */

export interface RowData {
  phone: string;
  full_name: string;
  address: string;
  district: string;
  area: string;
  customer_type: 'regular' | 'vip' | 'blacklisted';
  tags: string[];
  order_ref: string;
  placed_at: string;
  product_sku: string;
  qty: number;
  unit_price: string;
  order_note: string;
  existing_invoice_no?: string;
  existing_order_id?: number;
}

export interface ImportRow {
  row_number: number;
  status: 'valid' | 'warning' | 'error' | 'duplicate';
  raw_data: Record<string, string>;
  normalized_data: RowData;
  problems: { problem: string }[];
  /** The row can't be imported at all. Other errors only lose a value. */
  isUnusable: boolean;
}

interface Good {
  product_id: number;
  variant_id: number | null;
  price: number;
}

/** Products by everything that a file may call them, such as SKU and name. */
export function productsByName(company: Store): Map<string, Good> {
  const goods = new Map<string, Good>();
  for (const { id, active, sku, name_bn, name_en, sell_price, variants } of company.get(products)) {
    if (!active) continue;
    for (const name of [sku, name_bn, name_en]) {
      if (name)
        goods.set(name.toLowerCase(), { product_id: id, variant_id: null, price: Number(sell_price) });
    }
    for (const variant of variants) {
      const price = Number(variant.sell_price ?? sell_price);
      if (variant.active)
        goods.set(variant.sku.toLowerCase(), { product_id: id, variant_id: variant.id, price });
    }
  }
  return goods;
}

/** Idempotency key for an order's reference in the imported file. */
export const importKey = (reference: string): string => (reference ? `import:${reference}` : '');

/** An order that this row may repeat: same phone number and product, and the same reference or day. */
export function findEarlierOrder(
  company: Store,
  goods: ReadonlyMap<string, Good>,
  { phone, product_sku, order_ref, placed_at }: RowData,
): Order | undefined {
  const good = goods.get(product_sku.toLowerCase());
  if (!good) return undefined;
  return company
    .get(orders)
    .byPhone(phone)
    .findLast(
      (order) =>
        !order.recycled &&
        order.items.some(({ product_id }) => product_id === good.product_id) &&
        (dayOf(order.placed_at) === placed_at ||
          (order_ref !== '' &&
            (order.idempotency_key === importKey(order_ref) || invoiceNo(order) === order_ref))),
    );
}

interface Table {
  headers: readonly string[];
  rows: readonly (readonly string[])[];
  /** Row number of the first row in the file. */
  firstRow: number;
  mapping: readonly { source_header: string; target_field: string | null }[];
}

export function readRows(company: Store, { headers, rows, firstRow, mapping }: Table): ImportRow[] {
  const goods = productsByName(company);
  const seen = new Map<string, number>();
  const columns = new Map(
    mapping.flatMap(({ source_header, target_field }) =>
      target_field && target_field !== IGNORED_COLUMN ? [[target_field, headers.indexOf(source_header)]] : [],
    ),
  );
  return rows.flatMap((cells, index) => {
    if (!isFilled(cells)) return [];
    const row_number = firstRow + index;
    const raw_data = Object.fromEntries(headers.map((header, column) => [header, cells[column] ?? '']));
    const row = readRow(company, goods, (field) => cells[columns.get(field) ?? -1]?.trim() ?? '');
    const key = [row.data.phone, row.data.product_sku, row.data.placed_at, row.data.order_ref].join('|');
    const before = row.errors.length === 0 ? seen.get(key) : undefined;
    if (row.errors.length === 0 && !before) seen.set(key, row_number);
    const known = row.errors.length === 0 ? findEarlierOrder(company, goods, row.data) : undefined;
    const repeats = known
      ? [`Same phone and product as ${invoiceNo(known)}`]
      : before
        ? [`The same as row ${before}`]
        : [];
    const status = row.errors.length
      ? 'error'
      : repeats.length
        ? 'duplicate'
        : row.warnings.length
          ? 'warning'
          : 'valid';
    return [
      {
        row_number,
        status,
        raw_data,
        normalized_data: {
          ...row.data,
          ...(known && { existing_invoice_no: invoiceNo(known), existing_order_id: known.id }),
        },
        problems: [...row.errors, ...repeats, ...row.warnings].map((problem) => ({ problem })),
        isUnusable: row.isUnusable,
      } satisfies ImportRow,
    ];
  });
}

/** Earliest possible order date, in days from today. Orders of closed months can't be changed any more. */
const OPEN_DAYS = 2 - HISTORY_DAYS;

const TYPES = ['regular', 'vip', 'blacklisted'] as const;

function readRow(company: Store, goods: ReadonlyMap<string, Good>, cell: (field: string) => string) {
  const errors: string[] = [];
  const warnings: string[] = [];
  /** Number of errors that don't prevent the import of the row. */
  let minorErrors = 0;

  const phone = readPhone(cell('phone'));
  const isPhone = isMobile(phone);
  if (!phone) errors.push('The phone number is missing');
  else if (!isPhone) errors.push('This is not a Bangladesh mobile number');

  const full_name = cell('full_name') || (isPhone && company.get(contacts).byPhone(phone)?.full_name) || '';
  if (!full_name) errors.push('The name is missing');

  const qty = parseDecimal(cell('qty') || '1');
  if (!Number.isInteger(qty) || qty < 1) errors.push(`The quantity "${cell('qty')}" is not a number above 0`);

  const product_sku = cell('product_sku');
  const good = goods.get(product_sku.toLowerCase());
  const { isUnreadable, notes, ...parsed } = readPrice(cell('unit_price'), cell('total_price'), qty);
  // Uses the catalogue price only if the file has none, not if its price can't be read.
  const price = isUnreadable ? undefined : (parsed.price ?? good?.price);
  (isUnreadable ? errors : warnings).push(...notes);
  if (!product_sku) errors.push('The product is missing');
  else if (price === undefined && !isUnreadable)
    errors.push(`Product ${product_sku} is unknown and has no price`);
  else if (!good) warnings.push(`Product ${product_sku} is unknown; it is added as a draft`);

  let placed_at = cell('placed_at') ? readDay(cell('placed_at')) : today();
  if (!placed_at || placed_at > today()) {
    errors.push(`The date "${cell('placed_at')}" ${placed_at ? 'lies in the future' : 'cannot be read'}`);
    minorErrors += 1;
    placed_at = null;
  } else if (placed_at < dayFromNow(OPEN_DAYS)) {
    warnings.push(`The books of ${placed_at} are closed; the order is dated today`);
    placed_at = today();
  }

  const type = cell('customer_type').toLowerCase() || 'regular';
  const customer_type = TYPES.find((one) => one === type);
  if (!customer_type) warnings.push(`"${type}" is no customer type`);

  const data: RowData = {
    phone: isPhone ? phone : '',
    full_name,
    address: cell('address'),
    district: cell('district'),
    area: cell('area'),
    customer_type: customer_type ?? 'regular',
    tags: cell('tags').split('|').filter(Boolean),
    order_ref: cell('order_ref'),
    placed_at: placed_at ?? '',
    product_sku,
    qty,
    unit_price: price === undefined ? '' : price.toFixed(2),
    order_note: cell('order_note'),
  };
  return { data, errors, warnings, isUnusable: errors.length > minorErrors };
}
