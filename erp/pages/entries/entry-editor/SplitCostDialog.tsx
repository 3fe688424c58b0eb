import { Select, SimpleGrid, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useChange } from '../../../../common/office/calls/useChange';
import { SearchMultiSelect } from '../../../../common/office/choices/SearchMultiSelect';
import { getChoices } from '../../../../common/office/form/getChoices';
import { NumberField } from '../../../../common/office/NumberField';
import { showErrorToast, showSuccessToast } from '../../../../common/office/toasts';
import { entryChanges } from '../../../api/books/entries';
import { projectLabel, projectQueries } from '../../../api/books/projects';
import { useTranslation } from '../../../frame/useTranslation';
import { FormDialog } from '../../../shared/FormDialog';
import { IdSelect } from '../../../shared/pickers/IdSelect';
import { type AllocationValues, buildProjectAllocationPayload } from './projectAllocation';

interface SplitCostDialogProps {
  entryId: number;
  opened: boolean;
  onClose(): void;
}

const START: AllocationValues = { mode: 'rule', allocRuleId: null, projectIds: [], weights: {} };

/** Allocates the cost of a posted expense to projects. This doesn't change the company's result. */
export function SplitCostDialog({ entryId, opened, onClose }: SplitCostDialogProps) {
  const { t } = useTranslation();
  const [values, setValues] = useState(START);
  const set = (changes: Partial<AllocationValues>) => setValues((current) => ({ ...current, ...changes }));
  const rules = getChoices(useQuery({ ...projectQueries.allocationRules(), enabled: opened }));
  const projects = getChoices(useQuery({ ...projectQueries.list(), enabled: opened }));
  const nameOf = (id: number) => projects.all.find((one) => one.id === id)?.name ?? String(id);
  const allocate = useChange(entryChanges.allocateToProjects, {
    onDone({ journal_entry_id }) {
      showSuccessToast(
        journal_entry_id === null
          ? t('entries.create.notification.allocatedBefore')
          : t('entries.create.notification.allocationMessage', { id: journal_entry_id }),
      );
      onClose();
    },
  });

  function submit() {
    const built = buildProjectAllocationPayload(entryId, values);
    if (built.ok) allocate.press(built.payload);
    else showErrorToast(built.error);
  }

  return (
    <FormDialog
      title={t('entries.create.splitCostTitle')}
      opened={opened}
      onClose={onClose}
      form={{ submit, isPending: allocate.isPending, error: allocate.error }}
      saveText={t('common.actions.postAllocation')}
    >
      <Text c="dimmed">{t('entries.create.splitCostHint')}</Text>
      <Select
        data-autofocus
        allowDeselect={false}
        label={t('entries.create.method')}
        data={[
          { value: 'rule', label: t('entries.create.methodRule') },
          { value: 'equal', label: t('entries.create.methodEqual') },
          { value: 'ratio', label: t('entries.create.methodRatio') },
        ]}
        value={values.mode}
        onChange={(mode) => set({ mode: (mode ?? 'rule') as AllocationValues['mode'] })}
      />
      {values.mode === 'rule' ? (
        <IdSelect
          label={t('entries.create.rule')}
          choices={rules.all.map(({ id, name, method }) => ({
            id,
            label: `${name} (${t(`entries.create.methodShort.${method}`)})`,
          }))}
          value={values.allocRuleId}
          onChange={(allocRuleId) => set({ allocRuleId })}
          {...rules.field}
        />
      ) : (
        <SearchMultiSelect
          label={t('entries.create.projects')}
          data={projects.all
            .filter(({ status }) => status !== 'closed')
            .map((project) => ({ value: String(project.id), label: projectLabel(project) }))}
          value={values.projectIds.map(String)}
          onChange={(ids) => set({ projectIds: ids.map(Number) })}
          {...projects.field}
        />
      )}
      {values.mode === 'ratio' && (
        <SimpleGrid cols={{ base: 1, xs: 2 }} spacing="sm">
          {values.projectIds.map((id) => (
            <NumberField
              key={id}
              label={t('entries.create.weightLabel', { label: nameOf(id) })}
              value={values.weights[id] ?? ''}
              onChange={(weight) => set({ weights: { ...values.weights, [id]: weight } })}
            />
          ))}
        </SimpleGrid>
      )}
    </FormDialog>
  );
}
