import { VisuallyHidden } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useSearchParams } from 'react-router';
import { createOrderDraftStore, OrderDraftContext } from './draft/useOrderDraft';
import { NewOrderForm } from './NewOrderForm';

interface NewOrderPageProps {
  /** The customer, where the page stands below a contact; else the address may name one. */
  embeddedContactId?: number;
}

/** Takes an order by hand. */
export default function NewOrderPage({ embeddedContactId }: NewOrderPageProps) {
  const { t } = useTranslation();
  const [search] = useSearchParams();
  const [draft] = useState(createOrderDraftStore);
  return (
    <OrderDraftContext value={draft}>
      {embeddedContactId === undefined && (
        <VisuallyHidden component="h1">{t('header.createOrder')}</VisuallyHidden>
      )}
      <NewOrderForm contactId={embeddedContactId ?? Number(search.get('contact'))} />
    </OrderDraftContext>
  );
}
