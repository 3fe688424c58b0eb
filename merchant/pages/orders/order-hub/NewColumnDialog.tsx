import { Button, Group, Modal, Stack, Text, TextInput } from '@mantine/core';
import { useMutation, useQueryClient } from '@tanstack/react-query';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { orderKeys, type WorkflowCode } from '../../../api/orders';
import { createWorkflowColumn } from '../../../api/orderWorkflows';
import { settingsKeys } from '../../../api/settingsKeys';

interface NewColumnDialogProps {
  opened: boolean;
  workflow: WorkflowCode;
  onClose: () => void;
}

/** A column of the merchant's own. Orders in it keep their status until it gets one. */
export default function NewColumnDialog({ opened, workflow, onClose }: NewColumnDialogProps) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const [label, setLabel] = useState('');
  const { mutate, isPending } = useMutation({
    mutationFn: (label_bn: string) => createWorkflowColumn(workflow, { label_bn }),
    onSuccess() {
      for (const queryKey of [orderKeys.all, settingsKeys.transitionMatrix()]) {
        void queryClient.invalidateQueries({ queryKey });
      }
      onClose();
    },
  });

  function save(event: FormEvent) {
    event.preventDefault();
    mutate(label.trim());
  }

  return (
    <Modal opened={opened} onClose={onClose} size={420} title={t('orders.newCustomColumn')}>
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
