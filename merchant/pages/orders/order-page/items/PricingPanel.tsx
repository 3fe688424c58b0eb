import { Alert, Button, Group, SimpleGrid, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { AmountInput } from '../../../../../common/office/AmountInput';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { FactLine } from '../../../../../common/office/FactLine';
import { PageCard } from '../../../../../common/office/PageCard';
import { formatAmountTrimmed } from '../../../../../common/office/values/amounts';
import { type Order, updateOrderPricing } from '../../../../api/orders';
import { getPaymentMatch, paymentKeys } from '../../../../api/payments';
import { OrderTotalsBox } from '../../../../shared/orders/OrderTotalsBox';
import { touchedByItems } from '../touched';

interface PricingPanelProps {
  order: Order;
  mayEdit: boolean;
}

/** The discount and the delivery charge, and what the order comes to with them while they are typed. */
export function PricingPanel({ order, mayEdit }: PricingPanelProps) {
  const { t } = useTranslation();
  const stored = { discount: Number(order.discount), delivery: Number(order.delivery_charge) };
  const [pricing, setPricing] = useState<Record<keyof typeof stored, number | string>>(stored);
  const [failure, setFailure] = useState<string | null>(null);
  const { data: match } = useQuery({
    queryKey: paymentKeys.match(order.id),
    queryFn: () => getPaymentMatch(order.id),
  });
  const { mutate, isPending } = useSentChange(
    () =>
      updateOrderPricing(order.id, {
        discount: String(pricing.discount) || '0',
        delivery_charge: String(pricing.delivery) || '0',
      }),
    { touches: touchedByItems(order.id), onFailure: setFailure },
  );
  const shown = mayEdit ? pricing : stored;
  const isChanged = pricing.discount !== stored.discount || pricing.delivery !== stored.delivery;

  return (
    <PageCard>
      <Stack>
        {mayEdit ? (
          <Group grow gap="sm">
            <AmountInput
              label={t('orders.discount')}
              value={pricing.discount}
              onChange={(discount) => setPricing({ ...pricing, discount })}
            />
            <AmountInput
              label={t('orders.deliveryCharge')}
              value={pricing.delivery}
              onChange={(delivery) => setPricing({ ...pricing, delivery })}
            />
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
          delivery={shown.delivery}
          paid={match?.paid_total ?? order.advance_paid}
        />
        {failure && <Alert color="red">{failure}</Alert>}
        {mayEdit && isChanged && (
          <Group justify="flex-end" gap="xs">
            <Button onClick={() => setPricing(stored)}>{t('common.cancel')}</Button>
            <Button variant="filled" loading={isPending} onClick={() => mutate()}>
              {t('orders.save')}
            </Button>
          </Group>
        )}
      </Stack>
    </PageCard>
  );
}
