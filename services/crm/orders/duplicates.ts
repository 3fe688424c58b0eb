import { isoTime } from '../../core/days';
import type { Store } from '../../core/store';
import { isOrderInProgress, orderSummary } from './orderRecord';
import { type Order, orders } from './orders';

const WEEK = 7 * 86_400_000;

/** Other orders and web forms of the same customer, which may be duplicates. */
export function duplicatesOfOrder(company: Store, order: Order) {
  const samePhone = company.get(orders).byPhone(order.receiver.phone);
  const sameContact = company.get(orders).all.filter(({ contact_id }) => contact_id === order.contact_id);
  const prior = [...new Set([...samePhone, ...sameContact])]
    .filter(({ recycled }) => !recycled)
    .sort((one, other) => other.id - one.id);
  const others = prior.filter((one) => one !== order);
  const formFills = others.filter(({ began_incomplete, source }) => began_incomplete && FORMS.has(source));
  return {
    has_duplicates: others.length > 0,
    has_active_or_recent: others.some(
      (one) => isOrderInProgress(company, one) || Math.abs(order.placed_at - one.placed_at) < WEEK,
    ),
    match_basis:
      sameContact.length > 1 && samePhone.length > 1
        ? 'phone, contact'
        : samePhone.length > 1
          ? 'phone'
          : 'contact',
    prior_orders: prior.map((one) => orderSummary(company, one)),
    form_fills: formFills.map((one) => ({
      id: one.id,
      name: one.receiver.name,
      created_at: isoTime(one.placed_at),
      converted_order_id: one.status_code === 'incomplete' ? null : one.id,
    })),
  };
}

/** Sources in which customers fill in a form themselves. */
const FORMS = new Set(['WEB', 'WOOCOMMERCE']);
