import { Badge, Group, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { FraudCheck } from '../../../../api/orders/confirmations';

/** The fraud tag that the rules have set (customer or courier), and the other one if it was reported, too. */
export function FraudTags({ check: { fraud_tag: tag, signals } }: { check: FraudCheck }) {
  const { t } = useTranslation();
  const names: Record<string, string> = {
    customer: t('confirmations.customerFraud'),
    courier: t('confirmations.courierFraud'),
  };
  return (
    <Group gap={4}>
      {tag ? (
        <Badge color={tag === 'customer' ? 'orange' : 'violet'}>{names[tag] ?? tag}</Badge>
      ) : (
        <Text size="sm" c="dimmed">
          —
        </Text>
      )}
      {signals.customer_fraud && tag !== 'customer' && (
        <Badge variant="filled" color="orange">
          {names.customer}
        </Badge>
      )}
      {signals.courier_fraud && tag !== 'courier' && (
        <Badge variant="filled" color="violet">
          {names.courier}
        </Badge>
      )}
    </Group>
  );
}
