import type { Change } from '../../../../common/office/calls/defineChange';
import { isValidPaymentAmount } from '../../../../common/office/values/amounts';
import { orderChanges, orderKeys } from '../../../api/orders/orders';
import { paymentChanges, paymentKeys } from '../../../api/orders/payments';
import { contactKeys, ensureContactId } from '../../../api/sales/contacts';
import { contactOf, orderOf } from './draft/orderDraft';
import type { OrderDraftStore } from './draft/useOrderDraft';

async function fileOnce(store: OrderDraftStore) {
  const draft = store.getState();
  if (draft.order) return draft.order;
  const contactId = await ensureContactId(contactOf(draft), draft.contact?.id);
  const { id, invoice_no } = await orderChanges.create.run(orderOf(draft, contactId), draft.wishes.order);
  const order = { id, invoice_no };
  store.setState({ order });
  return order;
}

/** Files an order with its customer and its advance payment; each counts once, however often Save is pressed. */
export const fileOrder: Change<OrderDraftStore, { id: number }> = {
  async run(store, wish = {}) {
    const { advance, wishes } = store.getState();
    const order = await fileOnce(store);
    if (isValidPaymentAmount(advance.amount)) {
      const payment = {
        order_id: order.id,
        gateway: advance.gateway,
        amount: advance.amount.trim(),
        kind: 'advance',
        txn_ref: advance.reference.trim() || undefined,
      } as const;
      await paymentChanges.create.run(payment, wishes.advance);
    }
    wish.isOlder = Boolean(wishes.order.isOlder || wishes.advance.isOlder);
    return order;
  },
  touches: () => [orderKeys.all, ['ops-queue'], contactKeys.all, paymentKeys.all, ['customer-intelligence']],
};
