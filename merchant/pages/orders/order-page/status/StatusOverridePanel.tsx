import { Alert, Button, Stack, Text } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { PageCard } from '../../../../../common/office/PageCard';
import { type Order, orderKeys, overrideOrderStatus } from '../../../../api/orders';
import { listOrderStatuses } from '../../../../api/orderWorkflows';
import { ShowIfPermitted } from '../../../../frame/Gates';
import {
  canForceStatus,
  type ForcedStatus,
  ForceStatusFields,
  NO_FORCED_STATUS,
} from '../../../../shared/orders/ForceStatusFields';

/** Takes the order to a status past the rules, for those who may, and as long as it was not delivered. */
export function StatusOverridePanel({ order }: { order: Order }) {
  const { data: statuses = [] } = useQuery({ queryKey: orderKeys.statuses(), queryFn: listOrderStatuses });
  const status = statuses.find(({ code }) => code === order.status_code);
  if (!status || status.category === 'terminal_success') return null;
  return (
    <ShowIfPermitted code="action.order.override_status">
      <ForceStatus orderId={order.id} />
    </ShowIfPermitted>
  );
}

function ForceStatus({ orderId }: { orderId: number }) {
  const { t } = useTranslation();
  const [forced, setForced] = useState<ForcedStatus>(NO_FORCED_STATUS);
  const [failure, setFailure] = useState<string | null>(null);
  const { data: statuses = [] } = useQuery({ queryKey: orderKeys.statuses(), queryFn: listOrderStatuses });

  const { mutate, isPending } = useSentChange(
    () => overrideOrderStatus(orderId, { to_status_code: forced.target, reason: forced.reason }),
    {
      touches: [orderKeys.detail(orderId), orderKeys.lists()],
      onFailure: setFailure,
      onDone() {
        setForced(NO_FORCED_STATUS);
        notifications.show({
          color: 'teal',
          title: t('orders.adminOverride.done'),
          message: t('orders.adminOverride.success', { count: 1 }),
        });
      },
    },
  );

  return (
    <PageCard title={t('orders.adminOverride.title')}>
      <Stack gap="sm">
        <Text size="sm" c="dimmed">
          {t('orders.adminOverride.from')}
        </Text>
        {failure && <Alert color="red">{failure}</Alert>}
        <ForceStatusFields value={forced} onChange={setForced} statuses={statuses} />
        <Button
          color="red"
          variant="light"
          disabled={!canForceStatus(forced)}
          loading={isPending}
          onClick={() => mutate()}
        >
          {t('orders.adminOverride.confirm')}
        </Button>
      </Stack>
    </PageCard>
  );
}
