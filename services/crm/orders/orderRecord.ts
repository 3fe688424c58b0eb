import { isoTime } from '../../core/days';
import type { Store } from '../../core/store';
import { decimalText } from '../amounts';
import { contacts } from '../sales/contacts';
import { subStatuses } from '../sales/subStatuses';
import { colleague } from '../staff/staff';
import { products } from '../stock/products';
import { grandTotal, type Line, type Order, orders, subtotal } from './orders';
import { shipmentSummary } from './shipments';
import { englishLabel, statuses, statusOf } from './statuses';

/** An order as returned by the API, with figures from the customer's other orders. */
export function orderJson(company: Store, order: Order) {
  const contact = company.get(contacts).get(order.contact_id);
  const subStatus = company.get(subStatuses).find(({ id }) => id === contact.sub_status_id);
  const { receiver } = order;
  const others = company
    .get(orders)
    .byPhone(receiver.phone)
    .filter((one) => one !== order && !one.recycled);
  return {
    ...orderSummary(company, order),
    serial_no: order.id,
    idempotency_key: order.idempotency_key,
    contact_id: order.contact_id,
    customer_contact_id: order.contact_id,
    customer_name: contact.full_name,
    customer_phone: contact.primary_phone ?? '',
    customer_type: contact.customer_type,
    customer_sub_status: subStatus
      ? { code: subStatus.code, label_bn: subStatus.label_bn, color: subStatus.color }
      : null,
    total_order_count: [order, ...others].filter(({ status_code }) => status_code !== 'incomplete').length,
    sibling_order_count: others.filter((one) => isOrderInProgress(company, one)).length,
    duplicate_order_count: others.length,
    has_other_open_orders: others.some(
      ({ workflow_code, status_code }) => workflow_code === 'raw' && status_code !== 'cancelled',
    ),
    workflow_code: order.workflow_code,
    workflow_column_key: order.workflow_column_key,
    origin_incomplete_tag: order.began_incomplete ? 'incomplete' : '',
    shift_again_source_status: order.shift_again_source_status,
    redelivery_of_order_id: order.redelivery_of_order_id,
    status_updated_at: isoTime(order.status_updated_at),
    status_updated_by_user_id: order.status_by,
    status_by_name: colleague(company, order.status_by)?.full_name ?? '',
    approved_by_user_id: order.approved_by,
    approved_by_name: colleague(company, order.approved_by)?.full_name ?? '',
    assigned_user: order.assigned_user,
    ship_address: receiver.address,
    ship_division: receiver.place.division,
    ship_district: receiver.place.district,
    ship_city_corporation: receiver.place.city_corporation,
    ship_thana: receiver.place.thana,
    ship_union: receiver.place.union,
    order_note: order.order_note,
    shipping_note: order.order_note ?? '',
    subtotal: decimalText(subtotal(order)),
    discount: decimalText(order.discount),
    delivery_charge: decimalText(order.delivery_charge),
    items: order.items.map((line) => lineJson(company, line)),
    employee_notes: order.notes.map((note) => ({ ...note, created_at: isoTime(note.created_at) })),
    status_tags: order.tags.map((tag_code, index) => ({ id: order.id * 10 + index, tag_code })),
    shipment_summary: shipmentSummary(company, order),
  };
}

/** Short form of an order, for lists of a customer's other orders. */
export function orderSummary(company: Store, order: Order) {
  const status = statusOf(company, order.status_code);
  return {
    id: order.id,
    invoice_no: invoiceNo(order),
    source: order.source,
    status_code: order.status_code,
    status_label_bn: status.label_bn,
    status_label_en: englishLabel(status),
    status_category: status.category,
    incomplete_subbucket: order.incomplete_subbucket,
    ship_name: order.receiver.name,
    ship_phone: order.receiver.phone,
    grand_total: decimalText(grandTotal(order)),
    advance_paid: decimalText(order.advance_paid),
    placed_at: isoTime(order.placed_at),
  };
}

export const invoiceNo = ({ id }: Pick<Order, 'id'>): string => `INV-${String(id).padStart(6, '0')}`;

const RUNNING = new Set(['open', 'hold', 'confirmed', 'fulfilment']);

/** Whether an order is still under way. */
export const isOrderInProgress = (company: Store, { status_code }: Order): boolean =>
  RUNNING.has(company.get(statuses).find(({ code }) => code === status_code)?.category ?? '');

function lineJson(company: Store, line: Line) {
  const product = company.get(products).find(({ id }) => id === line.product_id);
  const variant = product?.variants.find(({ id }) => id === line.variant_id);
  const size = variant ? Object.values(variant.attrs).join(' / ') : '';
  const name = product?.name_bn ?? '';
  return {
    id: line.id,
    product_id: line.product_id,
    variant_id: line.variant_id,
    product_name: name,
    item_name: size ? `${name} (${size})` : name,
    product_sku: variant?.sku ?? product?.sku ?? '',
    product_image: product?.images[0] ?? '',
    qty: String(line.qty),
    weight: variant?.attrs.size ?? '',
    unit_price: decimalText(line.unit_price),
    line_total: decimalText(line.qty * line.unit_price),
    is_cross_sell: line.cross_sell_qty > 0,
    cross_sell_qty: String(line.cross_sell_qty),
    is_price_override: line.is_price_override,
    is_fraud_review: line.is_fraud_review,
  };
}
