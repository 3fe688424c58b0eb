import { Button, Group, SimpleGrid, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/FailureAlert';
import { AmountInput } from '../../../../../common/office/AmountInput';
import { FactLine } from '../../../../../common/office/FactLine';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { PageCard } from '../../../../../common/office/PageCard';
import { formatAmountTrimmed } from '../../../../../common/office/values/amounts';
import { type Order, orderChanges, pricingOf } from '../../../../api/orders/orders';
import { paymentQueries } from '../../../../api/orders/payments';
import { OrderTotalsBox } from '../../../../shared/orders/OrderTotalsBox';

interface PricingPanelProps {
  order: Order;
  mayEdit: boolean;
}

/** The discount and the delivery charge, and what the order comes to with them while they are typed. */
export function PricingPanel({ order, mayEdit }: PricingPanelProps) {
  const { t } = useTranslation();
  const opened = pricingOf(order);
  const stored = { discount: Number(opened.discount), delivery_charge: Number(opened.delivery_charge) };
  const { data: match } = useQuery(paymentQueries.match(order.id));
  const { values, field, set, isPending, error, submit } = useRecordForm({
    record: stored as Record<keyof typeof stored, number | string>,
    change: orderChanges.price,
    // An emptied field is none, also where none was stored.
    input: (_, { discount, delivery_charge }) => ({
      id: order.id,
      opened,
      edited: { discount: String(Number(discount)), delivery_charge: String(Number(delivery_charge)) },
    }),
  });
  const shown = mayEdit ? values : stored;
  const isChanged =
    Number(values.discount) !== stored.discount || Number(values.delivery_charge) !== stored.delivery_charge;

  return (
    <PageCard>
      <Stack>
        {mayEdit ? (
          <Group grow gap="sm">
            <AmountInput label={t('orders.discount')} {...field('discount')} />
            <AmountInput label={t('orders.deliveryCharge')} {...field('delivery_charge')} />
          </Group>
        ) : (
          <SimpleGrid cols={2} spacing="xl">
            <FactLine label={t('orders.discount')} color={stored.discount > 0 ? 'red' : undefined}>
              −{formatAmountTrimmed(order.discount)}
            </FactLine>
            <FactLine label={t('orders.deliveryCharge')}>
              +{formatAmountTrimmed(order.delivery_charge)}
            </FactLine>
          </SimpleGrid>
        )}
        <OrderTotalsBox
          subtotal={order.subtotal}
          discount={shown.discount}
          delivery={shown.delivery_charge}
          paid={match?.paid_total ?? order.advance_paid}
        />
        <FailureAlert error={error} />
        {mayEdit && isChanged && (
          <Group justify="flex-end" gap="xs">
            <Button onClick={() => set(stored)}>{t('common.cancel')}</Button>
            <Button variant="filled" loading={isPending} onClick={submit}>
              {t('orders.save')}
            </Button>
          </Group>
        )}
      </Stack>
    </PageCard>
  );
}
