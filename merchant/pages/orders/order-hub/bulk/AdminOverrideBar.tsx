import { Button, Group, Modal, Stack, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { notifications } from '@mantine/notifications';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { bulkChange } from '../../../../api/orders/bulkOrders';
import { workflowQueries } from '../../../../api/orders/orderWorkflows';
import {
  canForceStatus,
  type ForcedStatus,
  ForceStatusFields,
  NO_FORCED_STATUS,
} from '../../shared/ForceStatusFields';

import { describeBulkOutcome } from './bulkOutcome';

interface AdminOverrideBarProps {
  orderIds: readonly number[];
  disabled: boolean;
  onDone: (orderIds: readonly number[]) => void;
}

/** Sets a status for the selected orders that the transition rules don't allow, for users with that permission. */
export function AdminOverrideBar({ orderIds, disabled, onDone }: AdminOverrideBarProps) {
  const { t } = useTranslation();
  const [opened, { open, close }] = useDisclosure();
  const [forced, setForced] = useState<ForcedStatus>(NO_FORCED_STATUS);
  const count = orderIds.length;

  const statuses = useQuery({ ...workflowQueries.statuses(), enabled: opened });

  const { press, isPending, error } = useChange(bulkChange, {
    onAnswer(result, { action }) {
      const { allFailed, ...notice } = describeBulkOutcome(action, result, t);
      notifications.show(notice);
    },
    onDone(_, { ids }) {
      close();
      setForced(NO_FORCED_STATUS);
      onDone(ids);
    },
  });

  return (
    <>
      <Button size="xs" variant="light" color="red" disabled={disabled} onClick={open}>
        {t('orders.adminOverride.force', { count })}
      </Button>
      <Modal opened={opened} onClose={close} title={t('orders.adminOverride.title')} size={560}>
        <Stack>
          <div>
            <Text fw={500}>{t('orders.adminOverride.count', { count })}</Text>
            <Text size="sm" c="dimmed">
              {t('orders.adminOverride.from')}
            </Text>
          </div>
          <Loaded query={statuses}>
            {(all) => <ForceStatusFields value={forced} onChange={setForced} statuses={all} />}
          </Loaded>
          <FailureAlert error={error} />
          <Group justify="flex-end">
            <Button onClick={close}>{t('common.cancel')}</Button>
            <Button
              variant="filled"
              color="red"
              disabled={!canForceStatus(forced)}
              loading={isPending}
              onClick={() =>
                press({
                  ids: orderIds,
                  action: 'override_status',
                  params: { to_status_code: forced.target, reason: forced.reason },
                })
              }
            >
              {t('orders.adminOverride.confirm')}
            </Button>
          </Group>
        </Stack>
      </Modal>
    </>
  );
}
