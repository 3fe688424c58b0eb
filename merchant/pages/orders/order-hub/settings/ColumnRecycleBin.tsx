import { Badge, Button, Card, Code, Group, Modal, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../../common/office/toasts';
import type { WorkflowCode } from '../../../../api/orders/orders';
import { columnChanges, type WorkflowColumn, workflowQueries } from '../../../../api/orders/orderWorkflows';

interface ColumnRecycleBinProps {
  opened: boolean;
  onClose: () => void;
  workflow: WorkflowCode;
}

/** Hidden columns, which can be restored or permanently deleted. */
export default function ColumnRecycleBin({ opened, onClose, workflow }: ColumnRecycleBinProps) {
  const { t } = useTranslation();
  const [armed, setArmed] = useState<string | null>(null);
  const hidden = useQuery({ ...workflowQueries.inactiveColumns(workflow), enabled: opened });
  return (
    <Modal opened={opened} onClose={onClose} size={560} title={t('orders.recycleBinTitle')}>
      <Stack>
        <Text c="dimmed">{t('orders.recycleBinHint')}</Text>
        <Loaded query={hidden}>
          {({ columns }) => (
            <>
              {columns.length === 0 && <Text c="dimmed">{t('orders.recycleBinEmpty')}</Text>}
              {columns.map((column) => (
                <HiddenColumn
                  key={column.column_key}
                  workflow={workflow}
                  column={column}
                  armed={armed === column.column_key}
                  onArm={() => setArmed(column.column_key)}
                />
              ))}
            </>
          )}
        </Loaded>
      </Stack>
    </Modal>
  );
}

interface HiddenColumnProps {
  workflow: WorkflowCode;
  column: WorkflowColumn;
  /** Whether the next click deletes it. */
  armed: boolean;
  onArm: () => void;
}

function HiddenColumn({ workflow, column, armed, onArm }: HiddenColumnProps) {
  const { t } = useTranslation();
  const { column_key: key, label_bn, maps_to_status_code: status } = column;
  const restore = useChange(columnChanges.manage, {
    onDone: () => showSuccessToast(t('orders.columnRestored')),
  });
  const remove = useChange(columnChanges.remove, {
    onDone: () => showSuccessToast(t('orders.columnPermanentlyDeleted')),
  });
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
            onClick={() => restore.press({ workflow, column: key, action: 'restore' })}
          >
            {t('orders.columnRestore')}
          </Button>
          {armed ? (
            <Button
              variant="filled"
              color="red"
              disabled={busy}
              loading={remove.isPending}
              // With a key of its own, so that a double click on the previous button can't also confirm.
              key="sure"
              onClick={() => remove.press({ workflow, column: key })}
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
      <FailureAlert error={restore.error ?? remove.error} />
      {armed && (
        <Text size="sm" c="red" mt="xs">
          {t('orders.columnPermanentDeleteWarning')}
        </Text>
      )}
    </Card>
  );
}
