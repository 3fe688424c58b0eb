import type { Change } from '../../../../common/office/calls/defineChange';
import { isValidPaymentAmount } from '../../../../common/office/values/amounts';
import { orderChanges, orderKeys } from '../../../api/orders/orders';
import { paymentChanges, paymentKeys } from '../../../api/orders/payments';
import { contactKeys, ensureContactId } from '../../../api/sales/contacts';
import { type SavedOrder, toNewContact, toNewOrder } from './draft/orderDraft';
import type { OrderDraftStore } from './draft/useOrderDraft';

async function createOrderOnce(store: OrderDraftStore): Promise<SavedOrder> {
  const draft = store.getState();
  if (draft.order) return draft.order;
  const contactId = await ensureContactId(toNewContact(draft), draft.contact?.id);
  const { answer, by } = await orderChanges.create.run(toNewOrder(draft, contactId), {
    lastPress: draft.lastPresses.order,
  });
  const order = { id: answer.id, invoice_no: answer.invoice_no, by };
  store.setState({ order });
  return order;
}

/**
 * Saves an order with its customer and its advance payment. Each is created only once, however often Save is clicked.
 */
export const saveOrder: Change<OrderDraftStore, { id: number }> = {
  async run(store) {
    const { advance, lastPresses } = store.getState();
    const order = await createOrderOnce(store);
    if (!isValidPaymentAmount(advance.amount)) return { answer: order, by: order.by };
    const payment = {
      order_id: order.id,
      gateway: advance.gateway,
      amount: advance.amount.trim(),
      kind: 'advance',
      txn_ref: advance.reference.trim() || undefined,
    } as const;
    const { by } = await paymentChanges.create.run(payment, { lastPress: lastPresses.advance });
    return { answer: order, by: order.by === 'thisPress' ? by : order.by };
  },
  invalidates: () => [
    orderKeys.all,
    ['ops-queue'],
    contactKeys.all,
    paymentKeys.all,
    ['customer-intelligence'],
  ],
};
