import { Stack, Text, Title } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../../common/office/Ltr';
import { formatBnDateTime } from '../../../../../common/office/values/dates';
import type { OrderDuplicateInfo } from '../../../../api/orders/orderHub';

/** Web forms that the customer has submitted, and the orders that were created from them. */
export function FormFillsList({ fills }: { fills: OrderDuplicateInfo['form_fills'] }) {
  const { t } = useTranslation();
  if (fills.length === 0) return null;
  return (
    <Stack gap={4}>
      <Title order={3} size="h4">
        {t('opsQueue.formFills')}
      </Title>
      {fills.map((fill) => (
        <Text key={fill.id}>
          <Ltr>#{fill.id}</Ltr> · <bdi>{fill.name}</bdi> · {formatBnDateTime(fill.created_at)}
          {fill.converted_order_id && (
            <>
              {' · → '}
              <Ltr>#{fill.converted_order_id}</Ltr>
            </>
          )}
        </Text>
      ))}
    </Stack>
  );
}
