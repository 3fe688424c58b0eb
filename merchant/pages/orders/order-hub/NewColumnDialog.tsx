import { Button, Group, Modal, Stack, Text, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import type { WorkflowCode } from '../../../api/orders/orders';
import { columnChanges } from '../../../api/orders/orderWorkflows';

interface NewColumnDialogProps {
  opened: boolean;
  workflow: WorkflowCode;
  onClose: () => void;
}

/** Creates a custom column. Orders keep their status in it until the column has one of its own. */
export default function NewColumnDialog({ opened, workflow, onClose }: NewColumnDialogProps) {
  const { t } = useTranslation();
  const [label, setLabel] = useState('');
  const { press, leave, isPending, error } = useChange(columnChanges.create, {
    isForm: true,
    onDone: onClose,
  });

  function close() {
    leave();
    onClose();
  }

  function save(event: FormEvent) {
    event.preventDefault();
    press({ workflow, label_bn: label.trim() });
  }

  return (
    <Modal opened={opened} onClose={close} size={420} title={t('orders.newCustomColumn')}>
      <form onSubmit={save}>
        <Stack>
          <TextInput
            data-autofocus
            label={t('settings.workflowColumnsLabel')}
            value={label}
            onChange={(event) => setLabel(event.currentTarget.value)}
          />
          <Text size="sm" c="dimmed">
            {t('settings.workflowColumnsCreateHint')}
          </Text>
          <FailureAlert error={error} />
          <Group justify="flex-end">
            <Button type="submit" variant="filled" disabled={!label.trim()} loading={isPending}>
              {t('common.save')}
            </Button>
          </Group>
        </Stack>
      </form>
    </Modal>
  );
}
