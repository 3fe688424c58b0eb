import { useState } from 'react';
import { readPersistedInput } from '../../../../common/session/persistedPages';
import { usePersistedInput } from '../../../../common/session/usePersistedInput';
import { isUnsaved, type OrderDraft } from './draft/orderDraft';
import { createOrderDraftStore, OrderDraftContext, type OrderDraftStore } from './draft/useOrderDraft';
import { NewOrderForm } from './NewOrderForm';

interface NewOrderProps {
  contactId: number;
  /** The known details of a customer who isn't a contact yet. */
  customer?: Partial<Pick<OrderDraft, 'phone' | 'shipName' | 'shipAddress'>> | undefined;
  /** The draft of an unsaved order, to continue it. */
  unsavedDraft?: OrderDraftStore | undefined;
}

/** The form for a new order, on its own page or below the contact that it is for. */
export function NewOrder({ contactId, customer, unsavedDraft }: NewOrderProps) {
  const name = () => `new order ${contactId}`;
  const [draft] = useState(() => {
    if (unsavedDraft) return unsavedDraft;
    const store = createOrderDraftStore();
    store.setState({ ...customer, ...readPersistedInput<OrderDraft>(name()) });
    return store;
  });
  usePersistedInput(name, () => {
    const order = draft.getState();
    return isUnsaved(order) ? order : undefined;
  });
  return (
    <OrderDraftContext value={draft}>
      <NewOrderForm contactId={contactId} />
    </OrderDraftContext>
  );
}
