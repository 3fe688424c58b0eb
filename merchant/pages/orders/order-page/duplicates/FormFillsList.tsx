import { Stack, Text, Title } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../../common/office/Ltr';
import { formatBnDateTime } from '../../../../../common/office/values/dates';
import type { OrderDuplicateInfo } from '../../../../api/orders/orderHub';

/** Forms that the customer filled in on a web page, and the orders that some of them became. */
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
