import { Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { companies } from '../../people';
import { type Area, contacts, EMPTY_AREA } from '../sales/contacts';
import { advancedSettings } from '../settings/settings';
import { findSellable } from '../stock/products';
import { currentCost } from '../stock/stock';
import { requireStock } from '../stock/stockOrders';
import { historyJson } from './changes';
import { columnForStatus, SUBBUCKET_OF_SOURCE } from './columns';
import { queueConfirmationCall } from './confirmQueue';
import { checkNewOrder } from './fraud';
import { orderJson } from './orderRecord';
import { type Line, type Order, orders, type Receiver, subtotal } from './orders';

export interface LineRequest {
  product_id: number;
  variant_id?: number | null | undefined;
  qty: number;
  unit_price?: number | undefined;
}

export interface OrderRequest {
  contact_id: number;
  receiver: Receiver;
  items: readonly LineRequest[];
  source: string;
  /** `preorder` waits in the order queue, `confirmed` is approved already. */
  status_code: 'preorder' | 'confirmed' | 'incomplete';
  discount?: number | undefined;
  delivery_charge?: number | undefined;
  order_note?: string | null | undefined;
  /** The member of staff who entered the order. Undefined if the customer placed it. */
  user_id?: number | undefined;
}

/** Creates an order, whatever channel it came through. */
export function placeOrder(company: Store, request: OrderRequest): Order {
  if (request.items.length === 0)
    throw new Refusal(400, 'An order needs at least one item.', 'missing_field');
  const { discount = 0, delivery_charge = 0 } = request;
  const items = request.items.map((line) => newLine(company, line));
  checkAmounts(items, discount, delivery_charge);
  const status = request.status_code;
  if (status === 'confirmed') requireStock(company, { id: 0, items });
  const home = columnForStatus(company, status);
  const now = Date.now();
  const user_id = request.user_id ?? null;
  const order = company.get(orders).add({
    // The contact may have been merged into another while the order was entered.
    contact_id: company.get(contacts).survivor(request.contact_id).id,
    idempotency_key: '',
    source: request.source,
    status_code: status,
    workflow_code: home?.workflow_code ?? 'raw',
    workflow_column_key: home?.column_key ?? 'processing',
    incomplete_subbucket:
      status === 'incomplete' ? (SUBBUCKET_OF_SOURCE[request.source] ?? 'IC_pending') : null,
    began_incomplete: status === 'incomplete',
    shift_again_source_status: '',
    redelivery_of_order_id: null,
    recycled: false,
    placed_at: now,
    status_updated_at: now,
    created_by: user_id,
    assigned_user: user_id,
    approved_by: status === 'confirmed' ? user_id : null,
    status_by: user_id,
    receiver: request.receiver,
    order_note: request.order_note || null,
    items,
    discount,
    delivery_charge,
    advance_paid: 0,
    tags: [],
    notes: [],
    events: [
      {
        from_code: null,
        to_code: status,
        occurred_at: now,
        reason: '',
        via: 'order',
        actor_user_id: user_id,
      },
    ],
  });
  if (status === 'preorder') queueConfirmationCall(company, order);
  checkNewOrder(company, order);
  return order;
}

export function checkAmounts(items: Line[], discount: number, delivery_charge: number): void {
  if (discount < 0 || delivery_charge < 0) {
    throw new Refusal(400, 'Amounts cannot be negative.', 'invalid_amount');
  }
  if (discount > subtotal({ items })) {
    throw new Refusal(400, 'The discount is higher than the price of the goods.', 'discount_too_high');
  }
}

export function newLine(company: Store, { product_id, variant_id, qty, ...request }: LineRequest): Line {
  const { product, variant, price } = findSellable(company, product_id, variant_id ?? null);
  const unit_price = request.unit_price ?? price;
  if (!(qty > 0)) throw new Refusal(400, 'The quantity has to be above 0.', 'invalid_quantity');
  if (unit_price < 0) throw new Refusal(400, 'A price cannot be negative.', 'invalid_amount');
  const change = price ? Math.abs(unit_price - price) / price : 0;
  const suspicious = change > Number(company.get(advancedSettings).price_override_threshold);
  return {
    id: company.get(orders).nextLineId(),
    product_id,
    variant_id: variant_id ?? null,
    qty,
    returned_qty: 0,
    unit_price,
    unit_cost: currentCost(company, product, variant),
    cross_sell_qty: 0,
    added_by: null,
    is_price_override: change > 0 && !suspicious,
    is_fraud_review: suspicious,
  };
}

/**
 * Places an order for a customer without staff, from a chat or a shop. The contact is found by phone number or
 * created. The order goes to the order queue.
 */
export function placeCustomerOrder(
  company: Store,
  customer: { name: string; phone: string; address: string; place?: Area },
  items: readonly LineRequest[],
  details: { source: string; note?: string; delivery_charge?: number },
): Order {
  const { name, phone, address, place = EMPTY_AREA } = customer;
  const book = company.get(contacts);
  const contact =
    book.byPhone(phone) ??
    book.create({ full_name: name, primary_phone: phone, address, place, roles: ['customer'] });
  return placeOrder(company, {
    contact_id: contact.id,
    receiver: { name, phone, address, place },
    items,
    source: details.source,
    status_code: 'preorder',
    order_note: details.note,
    delivery_charge: details.delivery_charge,
  });
}

interface OrderRef {
  tenant_id: number;
  order_id: number;
}

/** Orders for any of these phone numbers, and the given others, from all companies of the platform, newest first. */
export function ordersOfPhones(store: Store, phones: readonly string[], others: readonly OrderRef[]) {
  return store
    .get(companies)
    .flatMap(({ tenant_id }) => {
      const company = store.company(tenant_id);
      const book = company.get(orders);
      const found = new Set([
        ...phones.flatMap((phone) => book.byPhone(phone)),
        ...others.flatMap((one) => (one.tenant_id === tenant_id && book.find(one.order_id)) || []),
      ]);
      return [...found]
        .filter(({ recycled }) => !recycled)
        .map((order) => ({
          tenant_id,
          placed_at: order.placed_at,
          order: orderJson(company, order),
          history: historyJson(order),
        }));
    })
    .sort((one, other) => other.placed_at - one.placed_at);
}
