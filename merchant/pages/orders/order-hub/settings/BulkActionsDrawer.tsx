import { Alert, Divider, Stack, Switch, Text } from '@mantine/core';
import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { errorText } from '../../../../../common/office/calls/errorText';
import { QueryErrorAlert } from '../../../../../common/office/QueryErrorAlert';
import { SideDrawer } from '../../../../../common/office/SideDrawer';
import { showSuccessToast } from '../../../../../common/office/toasts';
import {
  APPROVED_BULK_ACTIONS,
  type BulkActionsConfig,
  getBulkActionsConfig,
  RAW_BULK_ACTIONS,
  saveBulkActionsConfig,
} from '../../../../api/orderHub';
import { orderKeys, type WorkflowCode } from '../../../../api/orders';

interface BulkActionsDrawerProps {
  opened: boolean;
  onClose: () => void;
  workflow: WorkflowCode;
  canManage: boolean;
}

/** What the bar over selected orders offers, for everybody in the company. */
export default function BulkActionsDrawer({ opened, onClose, workflow, canManage }: BulkActionsDrawerProps) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const queryKey = orderKeys.bulkActionsConfig();
  const stored = useQuery({ queryKey, queryFn: getBulkActionsConfig, enabled: opened });
  const save = useMutation({
    mutationFn: saveBulkActionsConfig,
    onSuccess(config) {
      queryClient.setQueryData(queryKey, config);
      void queryClient.invalidateQueries({ queryKey });
      showSuccessToast(t('orders.bulkActionsConfigSaved'));
    },
    onError() {
      // Reported beside the switches.
    },
  });

  // A switch moves at once, and stays where it was put when the service refuses.
  const change: BulkActionsConfig = save.isSuccess ? {} : (save.variables ?? {});
  const config = stored.data && { ...stored.data, ...change };
  const actions = { ...stored.data?.[workflow], ...change[workflow] };
  const disabled = !canManage || save.isPending;
  const isQueue = workflow === 'raw';

  return (
    <SideDrawer opened={opened} onClose={onClose} title={t('orders.bulkActionsConfigTitle')}>
      <Stack>
        <Text c="dimmed">
          {t('orders.bulkActionsConfigHint', {
            workflow: t(isQueue ? 'orders.workflowRaw' : 'orders.workflowApproved'),
          })}
        </Text>
        {save.error && <Alert color="red">{errorText(save.error)}</Alert>}
        {stored.error && <QueryErrorAlert error={stored.error} />}
        {config && (
          <>
            <Switch
              label={t('orders.bulkActionsDropdownEnabled')}
              description={t('orders.bulkActionsDropdownHint')}
              checked={config.dropdown_enabled ?? false}
              disabled={disabled}
              onChange={(event) => save.mutate({ dropdown_enabled: event.currentTarget.checked })}
            />
            <Switch
              label={t('orders.bulkActionsIntermediateMenu')}
              description={t('orders.bulkActionsIntermediateMenuHint')}
              checked={config.intermediate_menu_enabled ?? false}
              disabled={disabled || !config.dropdown_enabled}
              onChange={(event) => save.mutate({ intermediate_menu_enabled: event.currentTarget.checked })}
            />
            <Divider label={t('orders.bulkActionsPerWorkflow')} labelPosition="left" />
            {(isQueue ? RAW_BULK_ACTIONS : APPROVED_BULK_ACTIONS).map((action) => (
              <Switch
                key={action}
                label={t(`orders.bulkActionToggle.${action}`)}
                checked={actions[action] ?? false}
                disabled={disabled || !config[workflow]}
                onChange={(event) => save.mutate({ [workflow]: { [action]: event.currentTarget.checked } })}
              />
            ))}
          </>
        )}
      </Stack>
    </SideDrawer>
  );
}
