import { Divider, Stack, Switch, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { SideDrawer } from '../../../../../common/office/SideDrawer';
import { showSuccessToast } from '../../../../../common/office/toasts';
import {
  APPROVED_BULK_ACTIONS,
  type BulkActionsConfig,
  hubChanges,
  hubQueries,
  RAW_BULK_ACTIONS,
} from '../../../../api/orders/orderHub';
import type { WorkflowCode } from '../../../../api/orders/orders';

interface BulkActionsDrawerProps {
  opened: boolean;
  onClose: () => void;
  workflow: WorkflowCode;
  canManage: boolean;
}

/** Settings for the bulk actions, for the whole company. */
export default function BulkActionsDrawer({ opened, onClose, workflow, canManage }: BulkActionsDrawerProps) {
  const { t } = useTranslation();
  const stored = useQuery({ ...hubQueries.bulkActions(), enabled: opened });
  const save = useChange(hubChanges.saveBulkActions, {
    onDone: () => showSuccessToast(t('orders.bulkActionsConfigSaved')),
  });

  // Shows a change while it is being saved.
  const change: BulkActionsConfig = save.shown ?? {};
  const config = stored.data && { ...stored.data, ...change };
  const actions = { ...stored.data?.[workflow], ...change[workflow] };
  const disabled = !canManage || save.shown !== undefined;
  const isQueue = workflow === 'raw';

  return (
    <SideDrawer opened={opened} onClose={onClose} title={t('orders.bulkActionsConfigTitle')}>
      <Stack>
        <Text c="dimmed">
          {t('orders.bulkActionsConfigHint', {
            workflow: t(isQueue ? 'orders.workflowRaw' : 'orders.workflowApproved'),
          })}
        </Text>
        <FailureAlert error={save.error} />
        <FailureAlert error={stored.error} onRetry={() => void stored.refetch()} />
        {config && (
          <>
            <Switch
              label={t('orders.bulkActionsDropdownEnabled')}
              description={t('orders.bulkActionsDropdownHint')}
              checked={config.dropdown_enabled ?? false}
              disabled={disabled}
              onChange={(event) => save.press({ dropdown_enabled: event.currentTarget.checked })}
            />
            <Switch
              label={t('orders.bulkActionsIntermediateMenu')}
              description={t('orders.bulkActionsIntermediateMenuHint')}
              checked={config.intermediate_menu_enabled ?? false}
              disabled={disabled || !config.dropdown_enabled}
              onChange={(event) => save.press({ intermediate_menu_enabled: event.currentTarget.checked })}
            />
            <Divider label={t('orders.bulkActionsPerWorkflow')} labelPosition="left" />
            {(isQueue ? RAW_BULK_ACTIONS : APPROVED_BULK_ACTIONS).map((action) => (
              <Switch
                key={action}
                label={t(`orders.bulkActionToggle.${action}`)}
                checked={actions[action] ?? false}
                disabled={disabled || !config[workflow]}
                onChange={(event) => save.press({ [workflow]: { [action]: event.currentTarget.checked } })}
              />
            ))}
          </>
        )}
      </Stack>
    </SideDrawer>
  );
}
