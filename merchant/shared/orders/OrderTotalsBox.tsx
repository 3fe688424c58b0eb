import { Box, Divider, Group, Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FactLine } from '../../../common/office/FactLine';
import { Ltr } from '../../../common/office/Ltr';
import { formatAmountTrimmed } from '../../../common/office/values/amounts';
import classes from './OrderTotalsBox.module.css';
import { orderTotals, type PricedOrder } from './orderTotals';

/** The calculation from the subtotal to the amount due. */
export function OrderTotalsBox(order: PricedOrder) {
  const { t } = useTranslation();
  const { due, isSettled } = orderTotals(order);
  const isAboveZero = (amount: PricedOrder['paid']) => Number(amount) > 0;
  return (
    <Box className={classes.box}>
      <Stack gap={6}>
        <FactLine label={t('orders.subtotalLabel')}>{formatAmountTrimmed(order.subtotal)}</FactLine>
        <FactLine label={t('orders.discount')} color={isAboveZero(order.discount) ? 'red' : 'dimmed'}>
          −{formatAmountTrimmed(order.discount)}
        </FactLine>
        <FactLine label={t('orders.deliveryCharge')}>+{formatAmountTrimmed(order.delivery)}</FactLine>
        <FactLine label={t('orders.advancePaid')} color={isAboveZero(order.paid) ? 'teal' : 'dimmed'}>
          −{formatAmountTrimmed(order.paid)}
        </FactLine>
      </Stack>
      <Divider my="sm" />
      <Group justify="space-between" wrap="nowrap">
        <Text fw={600}>{t('orders.grandTotal')}</Text>
        <Text fz={24} fw={600} lh={1.35} c="teal">
          <Ltr>{formatAmountTrimmed(due)}</Ltr>
        </Text>
      </Group>
      {isSettled && (
        <Text size="sm" ta="end" c="teal">
          {t('payments.match.exact')}
        </Text>
      )}
    </Box>
  );
}
