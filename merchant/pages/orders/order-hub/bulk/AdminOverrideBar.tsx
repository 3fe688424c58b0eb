import { Button, Group, Modal, Stack, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { notifications } from '@mantine/notifications';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/FailureAlert';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { hubChanges } from '../../../../api/orders/orderHub';
import { workflowQueries } from '../../../../api/orders/orderWorkflows';
import { ShowIfPermitted } from '../../../../frame/Gates';
import {
  canForceStatus,
  type ForcedStatus,
  ForceStatusFields,
  NO_FORCED_STATUS,
} from '../../../../shared/orders/ForceStatusFields';

interface AdminOverrideBarProps {
  orderIds: readonly number[];
  disabled: boolean;
  onDone: (orderIds: readonly number[]) => void;
}

/** Takes the selected orders to a status past the rules, for those who may. */
export function AdminOverrideBar(props: AdminOverrideBarProps) {
  return (
    <ShowIfPermitted code="action.order.override_status">
      <ForceStatus {...props} />
    </ShowIfPermitted>
  );
}

function ForceStatus({ orderIds, disabled, onDone }: AdminOverrideBarProps) {
  const { t } = useTranslation();
  const [opened, { open, close }] = useDisclosure();
  const [forced, setForced] = useState<ForcedStatus>(NO_FORCED_STATUS);
  const count = orderIds.length;

  const statuses = useQuery({ ...workflowQueries.statuses(), enabled: opened });

  const { press, isPending, error } = useChange(hubChanges.overrideStatus, {
    onDone({ succeeded, failed }, { ids }) {
      close();
      setForced(NO_FORCED_STATUS);
      onDone(ids);
      notifications.show({
        color: failed === 0 ? 'teal' : 'yellow',
        title: t('orders.adminOverride.done'),
        message:
          failed > 0
            ? t('orders.bulkActionSummary', { ok: succeeded, fail: failed })
            : t('orders.adminOverride.success', { count: succeeded }),
      });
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
              onClick={() => press({ ids: orderIds, to_status_code: forced.target, reason: forced.reason })}
            >
              {t('orders.adminOverride.confirm')}
            </Button>
          </Group>
        </Stack>
      </Modal>
    </>
  );
}
