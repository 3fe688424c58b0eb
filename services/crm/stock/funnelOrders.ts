import { Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { placeCustomerOrder, placeOrder } from '../orders/ordering';
import { type Order, orders } from '../orders/orders';
import { linkPayment, paymentsOf } from '../orders/payments';
import { phoneKey } from '../phones';
import { contacts, EMPTY_AREA } from '../sales/contacts';

/** Leads and orders from the public pages of funnels. */

interface Visitor {
  name: string;
  phone: string;
  device_id: string;
}

interface Checkout extends Visitor {
  address: string;
  district?: string | undefined;
  qty: number;
  idempotency_key: string;
}

/** Incomplete orders by device and phone number, and finished ones by idempotency key. */
const leads = table(() => new Map<string, Order>());
const placed = table(() => new Map<string, Order>());

const leadKey = ({ device_id, phone }: Visitor) => `${device_id}|${phoneKey(phone)}`;

function checkPhone(phone: string): void {
  if (!/^01\d{9}$/.test(phoneKey(phone))) {
    throw new Refusal(400, 'This phone number is not complete.', 'invalid_phone');
  }
}

const isUnfinished = (company: Store, lead: Order | undefined): lead is Order =>
  lead?.status_code === 'incomplete' && company.get(orders).find(lead.id) !== undefined;

/** Keeps the visitor as an incomplete order, one for each device and phone number. */
export function saveIncompleteOrder(company: Store, product_id: number, visitor: Visitor): void {
  const { name, phone } = visitor;
  checkPhone(phone);
  const known = company.get(leads).get(leadKey(visitor));
  if (isUnfinished(company, known) && !known.recycled) return;
  const book = company.get(contacts);
  const contact =
    book.byPhone(phone) ?? book.create({ full_name: name, primary_phone: phone, roles: ['customer'] });
  const order = placeOrder(company, {
    contact_id: contact.id,
    receiver: { name, phone, address: '', place: EMPTY_AREA },
    items: [{ product_id, qty: 1 }],
    source: 'WEB',
    status_code: 'incomplete',
  });
  company.get(leads).set(leadKey(visitor), order);
}

/** Idempotent: the same key returns the same order. */
export function checkOut(company: Store, product_id: number, checkout: Checkout): Order {
  const { name, phone, address, district = '', qty, idempotency_key } = checkout;
  const known = company.get(placed).get(idempotency_key);
  if (known) return known;
  checkPhone(phone);
  const order = placeCustomerOrder(
    company,
    { name, phone, address, place: { ...EMPTY_AREA, district } },
    [{ product_id, qty }],
    { source: 'WEB' },
  );
  order.idempotency_key = idempotency_key;
  company.get(placed).set(idempotency_key, order);
  // The incomplete order is no longer needed, because the visitor has finished it themselves.
  const lead = company.get(leads).get(leadKey(checkout));
  if (isUnfinished(company, lead)) {
    // Staff may have recorded an advance payment for it.
    for (const payment of paymentsOf(company, lead.id)) {
      payment.order_id = null;
      linkPayment(company, payment, order);
    }
    company.get(orders).remove(lead);
  }
  return order;
}
