import { orderKeys } from '../../../api/orders';
import { paymentKeys } from '../../../api/payments';

/** What has to be read again after a change. The order's history and notes lie under its own key. */

/** What an order holds and costs decides what is left to pay. */
export const touchedByItems = (orderId: number) => [orderKeys.detail(orderId), paymentKeys.match(orderId)];

/** A payment may have come from those without an order, and lists show what is left to pay. */
export const touchedByPayments = (orderId: number) => [
  ...touchedByItems(orderId),
  paymentKeys.list(orderId),
  paymentKeys.list(),
  orderKeys.lists(),
];

export const touchedByReturns = (orderId: number) => [
  orderKeys.detail(orderId),
  paymentKeys.returns(orderId),
];
