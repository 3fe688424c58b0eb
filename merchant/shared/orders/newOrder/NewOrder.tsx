import { useState } from 'react';
import type { OrderDraft } from './draft/orderDraft';
import { createOrderDraftStore, OrderDraftContext } from './draft/useOrderDraft';
import { NewOrderForm } from './NewOrderForm';

interface NewOrderProps {
  contactId: number;
  /** What is known of somebody who is no contact yet. */
  customer?: Partial<Pick<OrderDraft, 'phone' | 'shipName' | 'shipAddress'>>;
}

/** Takes an order by hand: on a page of its own, and below a contact whose order it is to be. */
export function NewOrder({ contactId, customer }: NewOrderProps) {
  const [draft] = useState(() => {
    const store = createOrderDraftStore();
    if (customer) store.setState(customer);
    return store;
  });
  return (
    <OrderDraftContext value={draft}>
      <NewOrderForm contactId={contactId} />
    </OrderDraftContext>
  );
}
