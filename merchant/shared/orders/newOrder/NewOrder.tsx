import { useState } from 'react';
import { typedBefore } from '../../../../common/session/leftPage';
import { useKeptTyping } from '../../../../common/session/useKeptTyping';
import { isUnsaved, type OrderDraft } from './draft/orderDraft';
import { createOrderDraftStore, OrderDraftContext, type OrderDraftStore } from './draft/useOrderDraft';
import { NewOrderForm } from './NewOrderForm';

interface NewOrderProps {
  contactId: number;
  /** What is known of somebody who is no contact yet. */
  customer?: Partial<Pick<OrderDraft, 'phone' | 'shipName' | 'shipAddress'>> | undefined;
  /** An order that was begun before. */
  begun?: OrderDraftStore | undefined;
}

/** Takes an order by hand: on a page of its own, and below a contact whose order it is to be. */
export function NewOrder({ contactId, customer, begun }: NewOrderProps) {
  const name = () => `new order ${contactId}`;
  const [draft] = useState(() => {
    if (begun) return begun;
    const store = createOrderDraftStore();
    store.setState({ ...customer, ...typedBefore<OrderDraft>(name()) });
    return store;
  });
  useKeptTyping(name, () => {
    const order = draft.getState();
    return isUnsaved(order) ? order : undefined;
  });
  return (
    <OrderDraftContext value={draft}>
      <NewOrderForm contactId={contactId} />
    </OrderDraftContext>
  );
}
