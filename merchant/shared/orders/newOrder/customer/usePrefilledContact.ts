import { useEffect, useRef } from 'react';
import { getContact } from '../../../../api/sales/contacts';
import { i18n } from '../../../../frame/i18n';
import { chooseContact } from '../draft/orderDraft';
import { useOrderDraftStore } from '../draft/useOrderDraft';

/** Fills in the contact that the form was opened for, once. */
export function usePrefilledContact(contactId: number): void {
  const store = useOrderDraftStore();
  const started = useRef(false);

  useEffect(() => {
    if (started.current || !(contactId > 0)) return;
    started.current = true;
    getContact(contactId).then(
      (contact) => {
        const { phone, contact: known } = store.getState();
        // If another phone number was typed while the contact was loading, the contact is ignored.
        if (phone && known?.id !== contactId) return;
        store.setState((draft) => ({
          ...chooseContact(draft, contact),
          phone: contact.primary_phone ?? '',
        }));
      },
      () => store.setState({ notice: i18n.t('orders.contactPrefillFailed') }),
    );
  }, [contactId, store]);
}
