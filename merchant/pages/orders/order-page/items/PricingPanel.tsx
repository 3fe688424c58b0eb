import { Button, Group, SimpleGrid, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { FactLine } from '../../../../../common/office/FactLine';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../../common/office/NumberField';
import { PageCard } from '../../../../../common/office/PageCard';
import { formatAmountTrimmed } from '../../../../../common/office/values/amounts';
import { numberOrZero } from '../../../../../common/values/readNumber';
import { type Order, orderChanges, pricingOf } from '../../../../api/orders/orders';
import { paymentQueries } from '../../../../api/orders/payments';
import { OrderTotalsBox } from '../../../../shared/orders/OrderTotalsBox';

interface PricingPanelProps {
  order: Order;
  mayEdit: boolean;
  /** Called when the total starts or stops including values that are not saved. */
  onUnsavedPrice(isUnsaved: boolean): void;
}

/** Edits the discount and the delivery charge, and shows the resulting total while typing. */
export function PricingPanel({ order, mayEdit, onUnsavedPrice }: PricingPanelProps) {
  const { t } = useTranslation();
  const opened = pricingOf(order);
  const { data: match } = useQuery(paymentQueries.match(order.id));
  const { values, field, set, isPending, error, submit } = useRecordForm({
    record: opened,
    change: orderChanges.price,
    // An empty field means 0.
    input: (_, { discount, delivery_charge }) => ({
      id: order.id,
      opened,
      edited: { discount: String(Number(discount)), delivery_charge: String(Number(delivery_charge)) },
    }),
  });
  const shown = mayEdit ? values : opened;
  const isChanged =
    Number(shown.discount) !== Number(opened.discount) ||
    Number(shown.delivery_charge) !== Number(opened.delivery_charge);
  useEffect(() => onUnsavedPrice(isChanged), [isChanged, onUnsavedPrice]);

  return (
    <PageCard>
      <Stack
        component="form"
        onSubmit={(event) => {
          event.preventDefault();
          submit();
        }}
      >
        {mayEdit ? (
          <Group grow gap="sm">
            <NumberField label={t('orders.discount')} {...field('discount')} />
            <NumberField label={t('orders.deliveryCharge')} {...field('delivery_charge')} />
          </Group>
        ) : (
          <SimpleGrid cols={2} spacing="xl">
            <FactLine label={t('orders.discount')} color={Number(opened.discount) > 0 ? 'red' : undefined}>
              −{formatAmountTrimmed(order.discount)}
            </FactLine>
            <FactLine label={t('orders.deliveryCharge')}>
              +{formatAmountTrimmed(order.delivery_charge)}
            </FactLine>
          </SimpleGrid>
        )}
        <OrderTotalsBox
          subtotal={order.subtotal}
          discount={numberOrZero(shown.discount)}
          delivery={numberOrZero(shown.delivery_charge)}
          paid={match?.paid_total ?? order.advance_paid}
        />
        <FailureAlert error={error} />
        {isChanged && (
          <Group justify="flex-end" gap="xs">
            <Button onClick={() => set(opened)}>{t('common.cancel')}</Button>
            <Button type="submit" variant="filled" loading={isPending}>
              {t('orders.save')}
            </Button>
          </Group>
        )}
      </Stack>
    </PageCard>
  );
}
