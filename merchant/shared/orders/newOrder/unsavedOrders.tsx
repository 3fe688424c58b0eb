import { Button } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { useEffect } from 'react';
import { type NavigateFunction, useNavigate } from 'react-router';
import { newId } from '../../../../common/values/newId';
import { i18n } from '../../../frame/i18n';
import { useAuthStore } from '../../../frame/session';
import { isUnsaved } from './draft/orderDraft';
import type { OrderDraftStore } from './draft/useOrderDraft';

/** Orders whose form was closed before they were saved, by the id of the notification that leads back to them. */
const unsavedDrafts = new Map<string, OrderDraftStore>();

/** The draft in the form on the current page. */
let currentDraft: OrderDraftStore | null = null;

// Cleared on sign-out, so that the next user on this device doesn't see them.
useAuthStore.subscribe(({ token }) => {
  if (token) return;
  for (const id of unsavedDrafts.keys()) notifications.hide(id);
  unsavedDrafts.clear();
});

export const findUnsavedDraft = (id: string | undefined) =>
  id === undefined ? undefined : unsavedDrafts.get(id);

/** `draft` is null while it is being saved, as the result decides whether it is unsaved. */
export function useTrackCurrentDraft(draft: OrderDraftStore | null): void {
  useEffect(() => {
    currentDraft = draft;
    return () => {
      currentDraft = null;
    };
  }, [draft]);
}

/** Shows a notification for an unsaved order on any page, until the user returns to the order or closes it. */
export function useUnsavedOrderNotice(): (draft: OrderDraftStore) => void {
  const navigate = useNavigate();
  return (draft) => showNotice(draft, navigate);
}

function showNotice(draft: OrderDraftStore, navigate: NavigateFunction): void {
  if (!useAuthStore.getState().token) return;
  const id = newId();
  unsavedDrafts.set(id, draft);

  function open() {
    notifications.hide(id);
    // The order replaces the one on the page. If that one has unsaved input, it gets a notification, too.
    if (currentDraft && currentDraft !== draft && isUnsaved(currentDraft.getState()))
      showNotice(currentDraft, navigate);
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
