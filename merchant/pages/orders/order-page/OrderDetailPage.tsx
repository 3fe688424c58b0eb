import { Alert, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useParams } from 'react-router';
import { errorText } from '../../../../common/office/calls/errorText';
import { getOrder, orderKeys } from '../../../api/orders';
import { OrderView } from './OrderView';
import { useOrderDuplicates } from './useOrderDuplicates';

/** Everything that is done to one order. */
export default function OrderDetailPage() {
  const { t } = useTranslation();
  const id = Number(useParams().id);
  const isOrderId = Number.isFinite(id);
  const { data: order, error } = useQuery({
    queryKey: orderKeys.detail(id),
    queryFn: () => getOrder(id),
    enabled: isOrderId,
  });
  // Their warning stands on top: asked for later, it would push away what somebody is about to press.
  useOrderDuplicates(id);

  // An order that is on the screen stays there when it cannot be read again: somebody may be typing.
  if (order) return <OrderView key={id} order={order} />;
  if (!isOrderId || error) {
    return (
      <Alert className="crm-page" color="red">
        {errorText(error, t('orders.notFound'))}
      </Alert>
    );
  }
  return (
    <Text className="crm-page" c="dimmed">
      {t('shell.loading')}
    </Text>
  );
}
