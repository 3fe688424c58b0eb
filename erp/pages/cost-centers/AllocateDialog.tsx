import { Select } from '@mantine/core';
import { type UseQueryResult, useQuery } from '@tanstack/react-query';
import { SearchMultiSelect } from '../../../common/office/choices/SearchMultiSelect';
import { getChoices } from '../../../common/office/form/getChoices';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../common/office/toasts';
import { entryQueries } from '../../api/books/entries';
import { type CostCenter, costCenterChanges } from '../../api/treasury/budgets';
import { useTranslation } from '../../frame/useTranslation';
import { FormDialog } from '../../shared/FormDialog';
import { IdSelect } from '../../shared/pickers/IdSelect';

const NEW = { source: null as number | null, method: 'equal' as 'equal' | 'ratio', targets: [] as string[] };

interface AllocateDialogProps {
  centers: UseQueryResult<CostCenter[]>;
  opened: boolean;
  onClose(): void;
}

/** Allocates a posted expense to several cost centers. */
export function AllocateDialog({ centers, opened, onClose }: AllocateDialogProps) {
  const { t } = useTranslation();
  const entries = getChoices(
    useQuery({ ...entryQueries.list({ etype: 'expense', limit: 100 }), enabled: opened }),
  );
  const targets = getChoices(centers);
  const form = useRecordForm({
    record: NEW,
    change: costCenterChanges.allocateToCostCenters,
    input: (_, { source, method, targets: ids }) => ({
      source_entry_id: Number(source),
      method,
      cost_center_ids: ids.map(Number),
    }),
    check: ({ source, targets: ids }) => ({
      source: source === null ? t('cst.validation.sourceEntryRequired') : null,
      targets: ids.length === 0 ? t('cst.validation.costCenterRequired') : null,
    }),
    onSaved({ doc_no }) {
      showSuccessToast(
        doc_no ? t('cst.notifications.allocated', { docNo: doc_no }) : t('cst.notifications.allocatedBefore'),
      );
      onClose();
    },
  });
  const source = form.field('source');
  const selected = form.field('targets');

  return (
    <FormDialog
      title={t('cst.modal.allocateTitle')}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.allocate')}
    >
      <IdSelect
        required
        data-autofocus
        label={t('cst.modal.sourceEntry')}
        choices={entries.all
          .filter(({ status }) => status === 'posted')
          .map(({ id, description, etype }) => ({
            id,
            label: description ? `#${id}: ${description}` : `#${id} (${etype})`,
          }))}
        {...entries.field}
        {...source}
        error={source.error ?? entries.field.error}
      />
      <Select
        label={t('common.field.method')}
        data={(['equal', 'ratio'] as const).map((method) => ({
          value: method,
          label: t(`cst.methods.${method}`),
        }))}
        {...form.field('method')}
      />
      <SearchMultiSelect
        required
        label={t('cst.modal.costCenters')}
        data={targets.all.map(({ id, code, name }) => ({ value: String(id), label: `${code} — ${name}` }))}
        {...targets.field}
        value={selected.value}
        onChange={(ids) => form.set({ targets: ids })}
        error={selected.error ?? targets.field.error}
      />
    </FormDialog>
  );
}
