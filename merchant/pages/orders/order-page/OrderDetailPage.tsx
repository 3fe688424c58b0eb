import { Button, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useParams } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { orderQueries } from '../../../api/orders/orders';
import { BackLink } from '../../../shared/BackLink';
import { OrderView } from './OrderView';
import { useOrderDuplicates } from './useOrderDuplicates';

/** Everything that is done to one order. */
export default function OrderDetailPage() {
  const { t } = useTranslation();
  const id = Number(useParams().id);
  const isOrderId = Number.isInteger(id) && id > 0;
  const order = useQuery({ ...orderQueries.detail(id), enabled: isOrderId });
  // Their warning stands on top: asked for later, it would push away what somebody is about to press.
  useOrderDuplicates(id);

  return (
    <Stack className={order.data ? undefined : 'crm-page'}>
      {!isOrderId && <FailureAlert error={t('orders.notFound')} />}
      {isOrderId && <Loaded query={order}>{(data) => <OrderView key={id} order={data} />}</Loaded>}
      {(!isOrderId || (order.isError && !order.data)) && (
        <Button component={BackLink} to="/orders" style={{ alignSelf: 'start' }}>
          {t('common.back')}
        </Button>
      )}
    </Stack>
  );
}
