import { VisuallyHidden } from '@mantine/core';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useLocation, useSearchParams } from 'react-router';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import { NewOrder } from '../../../shared/orders/newOrder/NewOrder';
import { findUnsavedDraft } from '../../../shared/orders/newOrder/unsavedOrders';

/**
 * The URL may contain the customer's id. The router state may contain the data of a new customer, from a lead, or the
 * id of an unsaved order, from its notification.
 */
export default function NewOrderPage() {
  const { t } = useTranslation();
  const [search] = useSearchParams();
  const { state } = useLocation();
  const [unsavedId, setUnsavedId] = useState<string | undefined>(state?.unsaved);
  // Links without this state, such as "Create order", keep the current form.
  if (state?.unsaved && state.unsaved !== unsavedId) setUnsavedId(state.unsaved);

  // Not on touch devices, where the keyboard would cover half of the form.
  const isTouch = useScreenUpTo('touch');
  useEffect(() => {
    if (!isTouch) document.querySelector<HTMLElement>('[data-field=source]')?.focus();
  }, [isTouch]);

  return (
    <>
      <VisuallyHidden component="h1">{t('header.createOrder')}</VisuallyHidden>
      <NewOrder
        key={unsavedId}
        contactId={Number(search.get('contact'))}
        customer={state?.customer}
        unsavedDraft={findUnsavedDraft(unsavedId)}
      />
    </>
  );
}
