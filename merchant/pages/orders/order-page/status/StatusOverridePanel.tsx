import { Button, Stack, Text } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { PageCard } from '../../../../../common/office/PageCard';
import { type Order, orderChanges } from '../../../../api/orders/orders';
import { type OrderStatus, workflowQueries } from '../../../../api/orders/orderWorkflows';
import { ShowIfPermitted } from '../../../../frame/Gates';
import {
  canForceStatus,
  type ForcedStatus,
  ForceStatusFields,
  NO_FORCED_STATUS,
} from '../../shared/ForceStatusFields';

/** Sets a status that the transition rules don't allow, for users with that permission. Not for delivered orders. */
export function StatusOverridePanel({ order }: { order: Order }) {
  // If the statuses can't be loaded, `ChangeStatusPanel` shows the error.
  const { data: statuses } = useQuery(workflowQueries.statuses());
  const status = statuses?.find(({ code }) => code === order.status_code);
  if (!statuses || !status || status.category === 'terminal_success') return null;
  return (
    <ShowIfPermitted code="action.order.override_status">
      <ForceStatus order={order} statuses={statuses} />
    </ShowIfPermitted>
  );
}

function ForceStatus({ order, statuses }: { order: Order; statuses: OrderStatus[] }) {
  const { t } = useTranslation();
  const [forced, setForced] = useState<ForcedStatus>(NO_FORCED_STATUS);

  const { press, isPending, error } = useChange(orderChanges.override, {
    isDone: ({ to_status_code }) => to_status_code === order.status_code,
    onDone() {
      setForced(NO_FORCED_STATUS);
      notifications.show({
        color: 'teal',
        title: t('orders.adminOverride.done'),
        message: t('orders.adminOverride.success', { count: 1 }),
      });
    },
  });

  return (
    <PageCard isFolded title={t('orders.adminOverride.title')}>
      <Stack gap="sm">
        <Text size="sm" c="dimmed">
          {t('orders.adminOverride.from')}
        </Text>
        <ForceStatusFields value={forced} onChange={setForced} statuses={statuses} />
        <Button
          color="red"
          variant="light"
          disabled={!canForceStatus(forced)}
          loading={isPending}
          onClick={() => press({ id: order.id, to_status_code: forced.target, reason: forced.reason })}
        >
          {t('orders.adminOverride.confirm')}
        </Button>
        <FailureAlert error={error} />
      </Stack>
    </PageCard>
  );
}
