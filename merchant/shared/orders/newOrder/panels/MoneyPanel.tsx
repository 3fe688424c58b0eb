import { SimpleGrid, Stack, Textarea } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { AmountInput } from '../../../../../common/office/AmountInput';
import { PageCard } from '../../../../../common/office/PageCard';
import { advancedSettingsQuery } from '../../../../api/orders/orderSettings';
import { OrderTotalsBox } from '../../OrderTotalsBox';
import { useDraftField, useOrderDraftStore } from '../draft/useOrderDraft';
import { usePrice } from './usePrice';

/** What is added to and taken off the price, and what the courier has to know. */
export function MoneyPanel() {
  return (
    <PageCard>
      <Stack>
        <SimpleGrid cols={2} spacing="sm">
          <AmountField name="discount" />
          <AmountField name="deliveryCharge" />
        </SimpleGrid>
        <ShippingNoteField />
        <Totals />
      </Stack>
    </PageCard>
  );
}

function AmountField({ name }: { name: 'discount' | 'deliveryCharge' }) {
  const { t } = useTranslation();
  const [amount, setAmount] = useDraftField(name);
  return <AmountInput label={t(`orders.${name}`)} value={amount} onChange={setAmount} />;
}

function ShippingNoteField() {
  const { t } = useTranslation();
  const [note, setNote] = useDraftField('shippingNote');
  useDefaultShippingNote();
  return (
    <Textarea
      autosize
      minRows={2}
      label={t('orders.shippingNote')}
      value={note}
      onChange={(event) => setNote(event.currentTarget.value)}
    />
  );
}

/** The company's own note stands in an empty field when the settings arrive. */
function useDefaultShippingNote() {
  const store = useOrderDraftStore();
  const { data: settings } = useQuery(advancedSettingsQuery());
  useEffect(() => {
    const usual = settings?.toggles.default_shipping_note;
    if (usual) store.setState(({ shippingNote }) => ({ shippingNote: shippingNote || usual }));
  }, [settings, store]);
}

function Totals() {
  const { subtotal, discount, delivery, paid } = usePrice();
  return <OrderTotalsBox subtotal={subtotal} discount={discount} delivery={delivery} paid={paid} />;
}
