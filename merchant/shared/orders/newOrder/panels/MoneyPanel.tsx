import { SimpleGrid, Stack, Textarea } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { NumberField } from '../../../../../common/office/NumberField';
import { PageCard } from '../../../../../common/office/PageCard';
import { advancedSettingsQuery } from '../../../../api/orders/orderSettings';
import { OrderTotalsBox } from '../../OrderTotalsBox';
import { useDraftField, useOrderDraftStore } from '../draft/useOrderDraft';
import { usePrice } from './usePrice';

/** Discount, delivery charge and delivery note. */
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
  return <NumberField data-field={name} label={t(`orders.${name}`)} value={amount} onChange={setAmount} />;
}

function ShippingNoteField() {
  const { t } = useTranslation();
  const [note, setNote] = useDraftField('shippingNote');
  const settings = useDefaultShippingNote();
  return (
    <>
      <Textarea
        autosize
        minRows={2}
        label={t('orders.shippingNote')}
        value={note}
        onChange={(event) => setNote(event.currentTarget.value)}
      />
      {/* Without the settings the company's default note would be missing. */}
      {!note && <FailureAlert error={settings.error} onRetry={settings.refetch} />}
    </>
  );
}

/** Fills an empty note with the company's default when the settings are loaded. */
function useDefaultShippingNote() {
  const store = useOrderDraftStore();
  const settings = useQuery(advancedSettingsQuery());
  const defaultNote = settings.data?.toggles.default_shipping_note;
  useEffect(() => {
    if (defaultNote) store.setState(({ shippingNote }) => ({ shippingNote: shippingNote || defaultNote }));
  }, [defaultNote, store]);
  return settings;
}

function Totals() {
  const { subtotal, discount, delivery, paid } = usePrice();
  return <OrderTotalsBox subtotal={subtotal} discount={discount} delivery={delivery} paid={paid} />;
}
