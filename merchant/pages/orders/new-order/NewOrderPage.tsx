import { VisuallyHidden } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useLocation, useSearchParams } from 'react-router';
import { NewOrder } from '../../../shared/orders/newOrder/NewOrder';

/** The address may name the customer; a link from a lead carries what is known of somebody new. */
export default function NewOrderPage() {
  const { t } = useTranslation();
  const [search] = useSearchParams();
  const { state } = useLocation();
  return (
    <>
      <VisuallyHidden component="h1">{t('header.createOrder')}</VisuallyHidden>
      <NewOrder contactId={Number(search.get('contact'))} customer={state?.customer} />
    </>
  );
}
