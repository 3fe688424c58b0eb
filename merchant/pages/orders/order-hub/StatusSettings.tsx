import { Button, Group, Modal, Stack, Switch } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { hubChanges, hubQueries } from '../../../api/orders/orderHub';
import type { WorkflowCode } from '../../../api/orders/orders';
import { useColumnEditMode } from './orderPreferences';

interface StatusSettingsProps {
  opened: boolean;
  workflow: WorkflowCode;
  canManageColumns: boolean;
  onClose: () => void;
  /** Opens the settings of the column `incomplete`; with `create`, at the form for a new subbucket. */
  onEditIncomplete: (create: boolean) => void;
  onNewColumn: () => void;
  onBulkActions: () => void;
}

/** Entry point to the settings of the columns. */
export default function StatusSettings(props: StatusSettingsProps) {
  const { opened, workflow, canManageColumns, onClose, onEditIncomplete, onNewColumn, onBulkActions } = props;
  const { t } = useTranslation();
  const [editMode, setEditMode] = useColumnEditMode();
  const isQueue = workflow === 'raw';
  return (
    <Modal opened={opened} onClose={onClose} size={420} title={t('orders.columnEditSettings')}>
      <Stack>
        <Switch
          label={t('orders.editColumnConfig')}
          checked={editMode}
          onChange={(event) => setEditMode(event.currentTarget.checked)}
        />
        {isQueue && (
          // Replaces this dialog by the column's own, so it is never shown as on.
          <Switch
            label={t('orders.editIncompleteStatusConfig')}
            checked={false}
            onChange={() => onEditIncomplete(false)}
          />
        )}
        {isQueue && canManageColumns && <AssignedModeSwitch />}
        {canManageColumns && (
          <Group gap="xs">
            <Button onClick={onNewColumn}>{t('orders.newCustomColumn')}</Button>
            {isQueue && (
              <Button onClick={() => onEditIncomplete(true)}>{t('orders.addNewIncompleteStatus')}</Button>
            )}
            <Button disabled={!editMode} onClick={onBulkActions}>
              {t('orders.bulkActionsConfig')}
            </Button>
          </Group>
        )}
      </Stack>
    </Modal>
  );
}

function AssignedModeSwitch() {
  const { t } = useTranslation();
  const settings = useQuery(hubQueries.queueSettings());
  const { press, isPending, error } = useChange(hubChanges.saveQueueSettings);
  return (
    <>
      <Loaded query={settings}>
        {({ assigned_mode }) => (
          <Switch
            label={t('orders.assignedMode')}
            description={t('orders.assignedModeHint')}
            checked={assigned_mode}
            disabled={isPending}
            onChange={(event) => press({ assigned_mode: event.currentTarget.checked })}
          />
        )}
      </Loaded>
      <FailureAlert error={error} />
    </>
  );
}
