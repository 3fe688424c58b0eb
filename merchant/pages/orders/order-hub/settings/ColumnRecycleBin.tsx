import { Alert, Badge, Button, Card, Code, Group, Loader, Modal, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { QueryErrorAlert } from '../../../../../common/office/QueryErrorAlert';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { orderKeys, type WorkflowCode } from '../../../../api/orders';
import {
  deleteWorkflowColumn,
  listInactiveWorkflowColumns,
  manageWorkflowColumn,
  type WorkflowColumn,
} from '../../../../api/orderWorkflows';
import { columnKeys } from './columnKeys';

interface ColumnRecycleBinProps {
  opened: boolean;
  onClose: () => void;
  workflow: WorkflowCode;
}

/** The columns that were taken off the board: each can come back, or go for good. */
export default function ColumnRecycleBin({ opened, onClose, workflow }: ColumnRecycleBinProps) {
  const { t } = useTranslation();
  const [failure, setFailure] = useState<string | null>(null);
  const [armed, setArmed] = useState<string | null>(null);
  const { data, error, isPending } = useQuery({
    queryKey: orderKeys.inactiveWorkflowColumns(workflow),
    queryFn: () => listInactiveWorkflowColumns(workflow),
    enabled: opened,
  });
  return (
    <Modal opened={opened} onClose={onClose} size={560} title={t('orders.recycleBinTitle')}>
      <Stack>
        <Text c="dimmed">{t('orders.recycleBinHint')}</Text>
        {failure && <Alert color="red">{failure}</Alert>}
        {isPending && <Loader size="sm" />}
        {error && <QueryErrorAlert error={error} />}
        {data?.columns.length === 0 && <Text c="dimmed">{t('orders.recycleBinEmpty')}</Text>}
        {data?.columns.map((column) => (
          <HiddenColumn
            key={column.column_key}
            workflow={workflow}
            column={column}
            armed={armed === column.column_key}
            onArm={() => setArmed(column.column_key)}
            onFailure={setFailure}
          />
        ))}
      </Stack>
    </Modal>
  );
}

interface HiddenColumnProps {
  workflow: WorkflowCode;
  column: WorkflowColumn;
  /** The next press deletes it. */
  armed: boolean;
  onArm: () => void;
  onFailure: (message: string | null) => void;
}

function HiddenColumn({ workflow, column, armed, onArm, onFailure }: HiddenColumnProps) {
  const { t } = useTranslation();
  const { column_key: key, label_bn, maps_to_status_code: status } = column;
  const effects = (done: string) => ({
    touches: columnKeys(workflow),
    onFailure,
    onDone: () => showSuccessToast(done),
  });
  const restore = useSentChange(
    () => manageWorkflowColumn(workflow, key, { action: 'restore' }),
    effects(t('orders.columnRestored')),
  );
  const remove = useSentChange(
    () => deleteWorkflowColumn(workflow, key),
    effects(t('orders.columnPermanentlyDeleted')),
  );
  const busy = restore.isPending || remove.isPending;
  return (
    <Card padding="md" radius="md" role="group" aria-label={label_bn}>
      <Group justify="space-between" gap="sm">
        <div>
          <Text fw={600} dir="auto">
            {label_bn}
          </Text>
          <Group gap="xs">
            <Code>{key}</Code>
            {status && <Badge dir="ltr">→ {status}</Badge>}
          </Group>
        </div>
        <Group gap="xs">
          <Button
            variant="light"
            color="teal"
            disabled={busy}
            loading={restore.isPending}
            onClick={() => restore.mutate()}
          >
            {t('orders.columnRestore')}
          </Button>
          {armed ? (
            <Button
              variant="filled"
              color="red"
              disabled={busy}
              loading={remove.isPending}
              // The second half of a double click on the button that stood here does not count.
              onClick={(event) => event.detail < 2 && remove.mutate()}
            >
              {t('orders.columnPermanentDeleteConfirm')}
            </Button>
          ) : (
            <Button variant="light" color="red" disabled={busy} onClick={onArm}>
              {t('orders.columnPermanentDelete')}
            </Button>
          )}
        </Group>
      </Group>
      {armed && (
        <Text size="sm" c="red" mt="xs">
          {t('orders.columnPermanentDeleteWarning')}
        </Text>
      )}
    </Card>
  );
}
