import { VisuallyHidden } from '@mantine/core';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useLocation, useSearchParams } from 'react-router';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import { NewOrder } from '../../../shared/orders/newOrder/NewOrder';
import { findUnsaved } from '../../../shared/orders/newOrder/unsavedOrders';

/**
 * The address may name the customer; a link from a lead carries what is known of somebody new, and the notice of an
 * unsaved order leads back to that.
 */
export default function NewOrderPage() {
  const { t } = useTranslation();
  const [search] = useSearchParams();
  const { state } = useLocation();
  const [unsaved, setUnsaved] = useState<string | undefined>(state?.unsaved);
  // "Create order" leads here too, and leaves alone what is being typed.
  if (state?.unsaved && state.unsaved !== unsaved) setUnsaved(state.unsaved);

  // On the phone the keyboard would cover half of the form before anything is asked.
  const isTouch = useScreenUpTo('touch');
  useEffect(() => {
    if (!isTouch) document.querySelector<HTMLElement>('[data-field=source]')?.focus();
  }, [isTouch]);

  return (
    <>
      <VisuallyHidden component="h1">{t('header.createOrder')}</VisuallyHidden>
      <NewOrder
        key={unsaved}
        contactId={Number(search.get('contact'))}
        customer={state?.customer}
        begun={findUnsaved(unsaved)}
      />
    </>
  );
}
