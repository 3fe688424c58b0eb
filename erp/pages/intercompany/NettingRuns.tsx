import { Button, Group, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../common/office/calls/Loaded';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { Ltr } from '../../../common/office/Ltr';
import { DataTable } from '../../../common/office/table/DataTable';
import { showSuccessToast } from '../../../common/office/toasts';
import { groupChanges, groupQueries, type NettingRun } from '../../api/books/group';
import { useTranslation } from '../../frame/useTranslation';
import { DateField } from '../../shared/DateField';
import { EmptyState } from '../../shared/EmptyState';
import { FormDialog } from '../../shared/FormDialog';
import { MoneyText } from '../../shared/MoneyText';
import { RowButton } from '../../shared/RowChange';
import { StatusBadge } from '../../shared/StatusBadge';
import { useRowChange } from '../../shared/useRowChange';

/** Offsets the mutual debts of two companies, so that only the difference has to be paid. */
export function NettingRuns({ relationId }: { relationId: number }) {
  const { t } = useTranslation();
  const runs = useQuery(groupQueries.nettingRuns(relationId));
  const [isCreating, creating] = useDisclosure();
  return (
    <>
      <Group justify="space-between" mb="sm">
        <Text fw={700}>{t('intercompany.tabs.nettingRuns')}</Text>
        <Button size="xs" onClick={creating.open}>
          {t('intercompany.buttons.run')}
        </Button>
      </Group>
      <Loaded query={runs} failedTitle={t('intercompany.runs.errorTitle')}>
        {(rows) => (
          <DataTable
            empty={
              <EmptyState title={t('intercompany.runs.emptyTitle')}>
                {t('intercompany.runs.emptyDescription')}
              </EmptyState>
            }
            minWidth={520}
            rows={rows}
            columns={[
              { head: t('common.field.id'), phone: [1, 'start'], cell: ({ id }) => <Ltr>#{id}</Ltr> },
              {
                head: t('common.field.date'),
                phone: [2, 'start'],
                cell: ({ as_of }) => <Ltr>{as_of}</Ltr>,
              },
              {
                head: t('intercompany.netAmount'),
                phone: [1, 'end'],
                end: true,
                cell: ({ net_amount }) => <MoneyText isExact value={net_amount} />,
              },
              {
                head: t('common.field.status'),
                phone: [2, 'next'],
                cell: ({ status }) => <StatusBadge status={status} />,
              },
              {
                head: t('common.field.actions'),
                phone: [2, 'end'],
                end: true,
                cell: (run) => <RunStep run={run} />,
              },
            ]}
          />
        )}
      </Loaded>
      <NewRun relationId={relationId} opened={isCreating} onClose={creating.close} />
    </>
  );
}

/**
 * Stays mounted when its button changes, so that it can report the result. The buttons have different keys, so that a
 * second Enter doesn't trigger the next one.
 */
function RunStep({ run: { id, status } }: { run: NettingRun }) {
  const { t } = useTranslation();
  const post = useRowChange(groupChanges.postNettingRun, {
    onDone: () => showSuccessToast(t('intercompany.notifications.runPosted')),
  });
  const storno = useRowChange(groupChanges.stornoNettingRun, {
    onDone: () => showSuccessToast(t('intercompany.notifications.runStornoed')),
  });
  if (status === 'draft') {
    return (
      <RowButton key="post" change={post} id={id} rowName={`#${id}`}>
        {t('intercompany.actions.post')}
      </RowButton>
    );
  }
  if (status === 'posted') {
    return (
      <RowButton key="storno" change={storno} id={id} rowName={`#${id}`} variant="outline" color="red">
        {t('intercompany.actions.storno')}
      </RowButton>
    );
  }
  return null;
}

interface NewRunProps {
  relationId: number;
  opened: boolean;
  onClose(): void;
}

function NewRun({ relationId, opened, onClose }: NewRunProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { as_of: '' },
    change: groupChanges.createNettingRun,
    input: (_, { as_of }) => ({ relation_id: relationId, as_of }),
    check: ({ as_of }) => ({ as_of: as_of ? null : t('intercompany.validation.asOfRequired') }),
    onSaved() {
      showSuccessToast(t('intercompany.notifications.runCreated'));
      onClose();
    },
  });
  return (
    <FormDialog
      title={t('intercompany.modal.createRunTitle')}
      opened={opened}
      onClose={onClose}
      size={440}
      form={form}
      saveText={t('common.actions.create')}
    >
      <DateField required data-autofocus label={t('common.field.date')} {...form.field('as_of')} />
    </FormDialog>
  );
}
