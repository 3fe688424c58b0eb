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

/** The page of an order, with all actions for it. */
export default function OrderDetailPage() {
  const { t } = useTranslation();
  const id = Number(useParams().id);
  const isOrderId = Number.isInteger(id) && id > 0;
  const order = useQuery({ ...orderQueries.detail(id), enabled: isOrderId });
  // Loaded early: the warning at the top would otherwise appear late, and move the buttons below it.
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
