import { Button, Group, Modal, NativeSelect, Stack } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import type { Selection } from '../../../../common/office/table/useSelection';
import { toastFailure } from '../../../../common/office/toasts';
import { type TellysalesRow, tellysalesChanges } from '../../../api/sales/telesales';
import { employeeOptions } from '../../../shared/salesBoards/dataQueueRules';
import { useSalesEmployees } from '../../../shared/salesBoards/useSalesBoard';
import { targetTypeOf } from './tellysalesView';

interface SelectionActionsProps {
  selection: Selection;
  bucket: string;
  /** The listed rows. */
  rows: readonly TellysalesRow[];
}

/** Assigns the selected contacts or leads to an agent, or removes the assignment. */
export function SelectionActions({ selection, bucket, rows }: SelectionActionsProps) {
  const { t } = useTranslation();
  const [opened, { open, close }] = useDisclosure();
  const targets = { type: targetTypeOf(bucket), ids: [...selection.ids].map(Number) };
  const count = targets.ids.length;
  const unassign = useChange(tellysalesChanges.unassign, {
    onDone: selection.clear,
    onFailure: toastFailure,
  });
  const canUnassign = rows.some((row) => selection.ids.has(row.id) && row.assigned_user);
  return (
    <>
      <Button size="xs" variant="light" onClick={open}>
        {t('tellysales.bulkAssign', { count })}
      </Button>
      {canUnassign && (
        <Button
          size="xs"
          variant="subtle"
          loading={unassign.isPending}
          onClick={() => unassign.press(targets)}
        >
          {t('tellysales.bulkUnassign', { count })}
        </Button>
      )}
      <Modal opened={opened} onClose={close} title={t('tellysales.assignTo')} size={420}>
        <AssignForm targets={targets} onDone={selection.clear} onClose={close} />
      </Modal>
    </>
  );
}

interface AssignFormProps {
  targets: Omit<Parameters<typeof tellysalesChanges.assign.run>[0], 'userId'>;
  onDone: () => void;
  onClose: () => void;
}

function AssignForm({ targets, onDone, onClose }: AssignFormProps) {
  const { t } = useTranslation();
  const employees = useSalesEmployees('tellysales');
  const [userId, setUserId] = useState('');
  const assign = useChange(tellysalesChanges.assign, { onDone });

  function submit(event: FormEvent) {
    event.preventDefault();
    if (userId) assign.press({ ...targets, userId: Number(userId) });
  }

  return (
    <form onSubmit={submit}>
      <Stack>
        <NativeSelect
          data-autofocus
          aria-label={t('tellysales.assignTo')}
          value={userId}
          onChange={(event) => setUserId(event.currentTarget.value)}
          data={[{ value: '', label: t('tellysales.assignTo') }, ...employeeOptions(employees.data ?? [])]}
        />
        <FailureAlert error={employees.error} onRetry={employees.refetch} />
        <FailureAlert error={assign.error} />
        <Group justify="flex-end" gap="sm">
          <Button onClick={onClose}>{t('common.cancel')}</Button>
          <Button type="submit" variant="filled" disabled={!userId} loading={assign.isPending}>
            {t('tellysales.save')}
          </Button>
        </Group>
      </Stack>
    </form>
  );
}
