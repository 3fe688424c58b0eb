import { amountDue, formatFixed2 } from '../../../../common/office/values/amounts';
import { formatBnDate } from '../../../../common/office/values/dates';
import { today } from '../../../../common/values/days';
import type { OrderItem } from '../../../api/orders/orders';
import type { PrintOrder } from '../../../api/print/printTemplates';
import type { PrintSettings } from './settings';
import { formatDueAmount, formatItemsSummary, formatQtyText, itemName, readNumber } from './texts';

/** The printable fields of an order, by the keys that texts and conditions use. */

/** The source of the values: one order on one page. */
export interface PrintContext {
  /** If missing, the order's fields are empty. */
  order?: PrintOrder | null;
  settings: PrintSettings;
  /** Counts from 1; 0 while the pages are not known yet. */
  pageIndex?: number;
  pageCount?: number;
  /** The order's custom fields, by key. */
  customFields?: Readonly<Record<string, unknown>>;
}

export interface PrintField {
  key: string;
  label: string;
  labelBn: string;
  resolve(context: PrintContext): string | null | undefined;
}

export interface PrintFieldGroup {
  key: string;
  label: string;
  labelBn: string;
  fields: PrintField[];
}

type OfOrder = (order: PrintOrder) => unknown;
type Row = [name: string, label: string, labelBn: string, resolve: PrintField['resolve']];

const plain = (value: unknown) => (value == null ? '' : String(value));
const ofOrder =
  (read: OfOrder): PrintField['resolve'] =>
  ({ order }) =>
    order ? plain(read(order)) : '';
const money =
  (read: (order: PrintOrder) => string | number | null | undefined): PrintField['resolve'] =>
  ({ order }) =>
    formatFixed2(order && read(order));
const day =
  (read: (order: PrintOrder) => string | null | undefined): PrintField['resolve'] =>
  ({ order }) =>
    formatBnDate(order && read(order));

const shippingAddress = ofOrder(({ ship_address, ship_district }) =>
  [plain(ship_address), ...(ship_district ? [ship_district] : [])].join(', '),
);

const group = (key: string, label: string, labelBn: string, rows: Row[]): PrintFieldGroup => ({
  key,
  label,
  labelBn,
  fields: rows.map(([name, label, labelBn, resolve]) => ({ key: `${key}.${name}`, label, labelBn, resolve })),
});

export const PRINT_FIELD_GROUPS: readonly PrintFieldGroup[] = [
  group('company', 'Company', 'কোম্পানি', [
    ['name', 'Business name', 'ব্যবসার নাম', ({ settings }) => settings.businessName],
    ['address', 'Business address', 'ব্যবসার ঠিকানা', ({ settings }) => settings.businessAddress],
    ['phone', 'Business phone', 'ব্যবসার ফোন', ({ settings }) => settings.businessPhone],
    ['email', 'Business email', 'ব্যবসার ইমেইল', ({ settings }) => settings.businessEmail],
    ['website', 'Business website', 'ব্যবসার ওয়েবসাইট', ({ settings }) => settings.businessWebsite],
    ['logo', 'Logo URL', 'লোগো', ({ settings }) => settings.logoUrl],
  ]),
  group('order', 'Order', 'অর্ডার', [
    ['id', 'Order ID', 'অর্ডার আইডি', ofOrder(({ id }) => id)],
    ['invoice_no', 'Invoice no', 'ইনভয়েস নং', ofOrder(({ invoice_no }) => invoice_no)],
    ['serial_no', 'Serial no', 'সিরিয়াল নং', ofOrder(({ serial_no }) => serial_no)],
    ['date', 'Order date', 'অর্ডার তারিখ', day(({ placed_at }) => placed_at)],
    ['status', 'Status', 'স্ট্যাটাস', ofOrder(({ status_code }) => status_code)],
    ['note', 'Order note', 'অর্ডার নোট', ofOrder(({ order_note }) => order_note)],
    ['source', 'Source', 'সোর্স', ofOrder(({ source }) => source)],
    ['item_count', 'Item count', 'আইটেম সংখ্যা', ({ order }) => String(order?.items?.length ?? 0)],
    ['items_summary', 'Items summary', 'আইটেম সামারি', ({ order }) => formatItemsSummary(order?.items)],
    [
      'workflow_column',
      'Workflow column',
      'ওয়ার্কফ্লো কলাম',
      ofOrder(({ workflow_column_key }) => workflow_column_key),
    ],
    ['assigned_user', 'Assigned user ID', 'দায়িত্বপ্রাপ্ত ইউজার', ofOrder(({ assigned_user }) => assigned_user)],
    ['tags', 'Order tags', 'অর্ডার ট্যাগ', ofOrder(({ tags }) => tags?.join(', '))],
    ['approved_by', 'Approved by', 'অনুমোদনকারী', ofOrder(({ approved_by_name }) => approved_by_name)],
    [
      'status_updated_by',
      'Status updated by',
      'স্ট্যাটাস বদলেছে',
      ofOrder(({ status_by_name }) => status_by_name),
    ],
    [
      'total_qty',
      'Total qty',
      'মোট পরিমাণ',
      // Rounded, or three times 0.1 kg reads 0.30000000000000004.
      ({ order }) =>
        String(Number((order?.items ?? []).reduce((sum, { qty }) => sum + readNumber(qty), 0).toFixed(6))),
    ],
    ['utm_source', 'UTM source', 'ইউটিএম সোর্স', ofOrder(({ utm }) => utm?.source)],
    ['utm_campaign', 'UTM campaign', 'ইউটিএম ক্যাম্পেইন', ofOrder(({ utm }) => utm?.campaign)],
    [
      'confirm_rate',
      'Confirm rate',
      'কনফার্ম রেট',
      ofOrder(({ confirm_rate }) => (confirm_rate == null ? '' : `${confirm_rate}%`)),
    ],
  ]),
  group('customer', 'Customer', 'কাস্টমার', [
    ['name', 'Customer name', 'কাস্টমারের নাম', ofOrder((order) => order.customer_name ?? order.ship_name)],
    ['phone', 'Customer phone', 'কাস্টমারের ফোন', ofOrder((order) => order.customer_phone ?? order.ship_phone)],
    ['address', 'Customer address', 'কাস্টমারের ঠিকানা', ofOrder(({ contact_address }) => contact_address)],
    ['district', 'District', 'জেলা', ofOrder(({ contact_district }) => contact_district)],
    ['area', 'Area / Upazila', 'এলাকা / উপজেলা', ofOrder(({ contact_area }) => contact_area)],
    ['id', 'Customer ID', 'কাস্টমার আইডি', ofOrder(({ contact_id }) => contact_id)],
  ]),
  group('shipping', 'Shipping', 'শিপিং', [
    ['name', 'Ship-to name', 'প্রাপকের নাম', ofOrder(({ ship_name }) => ship_name)],
    ['phone', 'Ship-to phone', 'প্রাপকের ফোন', ofOrder(({ ship_phone }) => ship_phone)],
    ['address', 'Ship-to address', 'প্রাপকের ঠিকানা', shippingAddress],
    ['note', 'Shipping note', 'শিপিং নোট', ofOrder(({ shipping_note }) => shipping_note)],
  ]),
  group('courier', 'Courier', 'কুরিয়ার', [
    ['name', 'Courier name', 'কুরিয়ারের নাম', ofOrder((order) => order.shipment_summary?.courier_name)],
    ['awb', 'AWB / Tracking no', 'এডব্লিউবি / ট্র্যাকিং', ofOrder((order) => order.shipment_summary?.awb_no)],
    ['status', 'Shipment status', 'শিপমেন্ট স্ট্যাটাস', ofOrder((order) => order.shipment_summary?.status)],
    ['cod_amount', 'COD amount', 'ক্যাশ অন ডেলিভারি', money((order) => order.shipment_summary?.cod_amount)],
    ['charge', 'Courier charge', 'কুরিয়ার চার্জ', money((order) => order.shipment_summary?.charge)],
    [
      'label_url',
      'Courier label URL',
      'কুরিয়ার লেবেল লিংক',
      ofOrder((order) => order.shipment_summary?.label_url),
    ],
    ['booked_at', 'Booked at', 'বুকিং তারিখ', day((order) => order.shipment_summary?.booked_at)],
    ['address', 'Delivery address (courier)', 'ডেলিভারি ঠিকানা (কুরিয়ার)', shippingAddress],
  ]),
  group('payment', 'Payment', 'পেমেন্ট', [
    ['subtotal', 'Subtotal', 'সাবটোটাল', money(({ subtotal }) => subtotal)],
    ['discount', 'Discount', 'ডিস্কাউন্ট', money(({ discount }) => discount)],
    ['delivery', 'Delivery charge', 'ডেলিভারি চার্জ', money(({ delivery_charge }) => delivery_charge)],
    ['advance', 'Advance paid', 'অ্যাডভান্স', money(({ advance_paid }) => advance_paid)],
    ['grand_total', 'Grand total', 'সর্বমোট', money(({ grand_total }) => grand_total)],
    ['due', 'Due amount', 'বাকি টাকা', ({ order }) => formatDueAmount(order)],
    [
      'status',
      'Payment status',
      'পেমেন্ট স্ট্যাটাস',
      ofOrder((order) => (amountDue(order.grand_total, order.advance_paid) > 0 ? 'Due' : 'Paid')),
    ],
  ]),
  group('page', 'Page / Print', 'পেজ / প্রিন্ট', [
    ['number', 'Page number', 'পেজ নম্বর', ({ pageIndex = 1 }) => String(pageIndex)],
    ['total', 'Total pages', 'মোট পেজ', ({ pageCount = 1 }) => String(pageCount)],
    ['date', 'Print date', 'প্রিন্ট তারিখ', () => formatBnDate(today())],
  ]),
];

export const PRINT_FIELD_INDEX: ReadonlyMap<string, PrintField> = new Map(
  PRINT_FIELD_GROUPS.flatMap(({ fields }) => fields.map((field) => [field.key, field])),
);

interface ItemColumnField {
  key: string;
  label: string;
  labelBn: string;
  value(item: OrderItem, position: number): string;
}

/** The fields that the columns of an item table can show. */
export const ITEM_COLUMN_FIELDS: readonly ItemColumnField[] = [
  { key: 'items.index', label: '#', labelBn: '#', value: (_, position) => String(position + 1) },
  { key: 'items.name', label: 'Item name', labelBn: 'আইটেমের নাম', value: itemName },
  { key: 'items.sku', label: 'SKU', labelBn: 'এসকেইউ', value: (item) => plain(item.product_sku) },
  { key: 'items.qty', label: 'Qty', labelBn: 'পরিমাণ', value: (item) => formatQtyText(item.qty) },
  {
    key: 'items.weight',
    label: 'Weight / pack size',
    labelBn: 'ওজন / পরিমাণ',
    value: (item) => plain(item.weight),
  },
  {
    key: 'items.unit_price',
    label: 'Unit price',
    labelBn: 'একক দাম',
    value: (item) => formatFixed2(item.unit_price),
  },
  {
    key: 'items.line_total',
    label: 'Line total',
    labelBn: 'লাইন মোট',
    value: (item) => formatFixed2(item.line_total),
  },
  {
    key: 'items.image',
    label: 'Product image',
    labelBn: 'পণ্যের ছবি',
    value: (item) => plain(item.product_image),
  },
];

/** The text of a table cell. `position` is the item's index in the whole order. */
export const itemFieldValue = (item: OrderItem, position: number, key: string): string =>
  ITEM_COLUMN_FIELDS.find((field) => field.key === key)?.value(item, position) ?? '';

const CUSTOM = 'custom.';

export const isKnownBinding = (key: string) =>
  PRINT_FIELD_INDEX.has(key) || key.startsWith('items.') || key.startsWith(CUSTOM);

export function resolveBinding(key: string, context: PrintContext): string {
  if (!key.startsWith(CUSTOM)) return PRINT_FIELD_INDEX.get(key)?.resolve(context) ?? '';
  const name = key.slice(CUSTOM.length);
  const { customFields = {} } = context;
  return Object.hasOwn(customFields, name) ? plain(customFields[name]) : '';
}

const TOKEN = /\{([A-Za-z0-9_.]+)\}/g;

/** Replaces each `{key}` in a text. Unknown keys, and braces within values, are left as they are. */
export const substitutePlaceholders = (text: string, context: PrintContext): string =>
  text.replace(TOKEN, (token, key: string) => (isKnownBinding(key) ? resolveBinding(key, context) : token));

/** The keys of the placeholders in a text, in their order. */
export const extractBindings = (text: string | null | undefined): string[] =>
  [...(text ?? '').matchAll(TOKEN)].map(([, key = '']) => key);
