import { Button } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { useEffect } from 'react';
import { type NavigateFunction, useNavigate } from 'react-router';
import { newId } from '../../../../common/values/newId';
import { i18n } from '../../../frame/i18n';
import { useAuthStore } from '../../../frame/session';
import { isUnsaved } from './draft/orderDraft';
import type { OrderDraftStore } from './draft/useOrderDraft';

/** Orders whose form has gone before they were saved, each by the notice that leads back to it. */
const unsaved = new Map<string, OrderDraftStore>();

/** The order that is being taken on this page. */
let shown: OrderDraftStore | null = null;

// The next person on this device finds none of them.
useAuthStore.subscribe(({ token }) => {
  if (token) return;
  for (const id of unsaved.keys()) notifications.hide(id);
  unsaved.clear();
});

export const findUnsaved = (id: string | undefined) => (id === undefined ? undefined : unsaved.get(id));

/** `draft` is null while it is being saved: then what comes of that decides. */
export function useShownDraft(draft: OrderDraftStore | null): void {
  useEffect(() => {
    shown = draft;
    return () => {
      shown = null;
    };
  }, [draft]);
}

/** Says that an order is not saved, wherever the person is by now, until they go back to it or close the notice. */
export function useTellUnsaved(): (draft: OrderDraftStore) => void {
  const navigate = useNavigate();
  return (draft) => tell(draft, navigate);
}

function tell(draft: OrderDraftStore, navigate: NavigateFunction): void {
  if (!useAuthStore.getState().token) return;
  const id = newId();
  unsaved.set(id, draft);

  function open() {
    notifications.hide(id);
    // This order takes the place of the one on the page, which may be half typed: then that one is told as unsaved.
    if (shown && shown !== draft && isUnsaved(shown.getState())) tell(shown, navigate);
    navigate('/orders/new', { state: { unsaved: id } });
  }

  const { order, shipName, phone, failure } = draft.getState();
  notifications.show({
    id,
    color: 'red',
    autoClose: false,
    title: order?.invoice_no ?? i18n.t('orders.notSaved', { name: shipName.trim() || phone.trim() }),
    message: (
      <>
        {failure}
        <Button display="block" size="xs" mt="xs" onClick={open}>
          {i18n.t('orders.backToOrder')}
        </Button>
      </>
    ),
  });
}
