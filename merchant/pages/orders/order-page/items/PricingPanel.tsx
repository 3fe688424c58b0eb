import { Button, Group, SimpleGrid, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/FailureAlert';
import { AmountInput } from '../../../../../common/office/AmountInput';
import { useChange } from '../../../../../common/office/calls/useChange';
import { FactLine } from '../../../../../common/office/FactLine';
import { PageCard } from '../../../../../common/office/PageCard';
import { formatAmountTrimmed } from '../../../../../common/office/values/amounts';
import { type Order, orderChanges } from '../../../../api/orders';
import { paymentQueries } from '../../../../api/payments';
import { OrderTotalsBox } from '../../../../shared/orders/OrderTotalsBox';

interface PricingPanelProps {
  order: Order;
  mayEdit: boolean;
}

/** The discount and the delivery charge, and what the order comes to with them while they are typed. */
export function PricingPanel({ order, mayEdit }: PricingPanelProps) {
  const { t } = useTranslation();
  const stored = { discount: Number(order.discount), delivery: Number(order.delivery_charge) };
  const [pricing, setPricing] = useState<Record<keyof typeof stored, number | string>>(stored);
  const { data: match } = useQuery(paymentQueries.match(order.id));
  // An emptied field is none, also where none was stored.
  const typed = { discount: Number(pricing.discount), delivery: Number(pricing.delivery) };
  const { press, isPending, error } = useChange(orderChanges.price, { onDone: () => setPricing(typed) });
  const save = () =>
    press({ id: order.id, discount: String(typed.discount), delivery_charge: String(typed.delivery) });
  const shown = mayEdit ? pricing : stored;
  const isChanged = typed.discount !== stored.discount || typed.delivery !== stored.delivery;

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
        <FailureAlert error={error} />
        {mayEdit && isChanged && (
          <Group justify="flex-end" gap="xs">
            <Button onClick={() => setPricing(stored)}>{t('common.cancel')}</Button>
            <Button variant="filled" loading={isPending} onClick={save}>
              {t('orders.save')}
            </Button>
          </Group>
        )}
      </Stack>
    </PageCard>
  );
}
