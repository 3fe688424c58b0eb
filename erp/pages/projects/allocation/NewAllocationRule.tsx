import { Input, Select, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { SearchMultiSelect } from '../../../../common/office/choices/SearchMultiSelect';
import { getChoices } from '../../../../common/office/form/getChoices';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../common/office/toasts';
import {
  type AllocationRule,
  projectChanges,
  projectLabel,
  projectQueries,
} from '../../../api/books/projects';
import { useTranslation } from '../../../frame/useTranslation';
import { FormDialog } from '../../../shared/FormDialog';
import { allocMethodLabel } from './allocMethodLabel';
import { type RuleValues, ruleRatios } from './ruleRatios';

interface NewAllocationRuleProps {
  opened: boolean;
  onClose(): void;
  onFailure(error: unknown): void;
}

const METHODS = ['equal', 'ratio'] as const;
const NEW: RuleValues & { name: string } = { name: '', method: 'equal', projectIds: [], weights: {} };

export function NewAllocationRule({ opened, onClose, onFailure }: NewAllocationRuleProps) {
  const { t } = useTranslation();
  const projects = useQuery(projectQueries.list());
  const form = useRecordForm({
    record: NEW,
    change: projectChanges.createAllocRule,
    input: (_, values) => {
      const { ratios = {} } = ruleRatios(values);
      return { name: values.name.trim(), method: values.method, ratios };
    },
    check: (values) => ({
      name: values.name.trim() ? null : t('projects.allocRules.validation.nameRequired'),
      [values.method === 'equal' ? 'projectIds' : 'weights']: ruleRatios(values).error,
    }),
    onFailure,
    onSaved() {
      showSuccessToast(t('projects.allocRules.created'));
      // Keeps the method, as the next rule usually has the same one.
      form.set({ method: form.values.method });
      onClose();
    },
  });
  const { method, weights } = form.values;
  const selected = form.field('projectIds');
  const openProjects = (projects.data ?? []).filter(({ status }) => status !== 'closed');
  const nameOf = (id: string) => openProjects.find((project) => String(project.id) === id)?.name ?? id;
  const weightsError = form.field('weights').error;

  return (
    <FormDialog
      title={t('projects.allocRules.newTitle')}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.create')}
    >
      <TextInput required data-autofocus label={t('common.field.name')} {...form.field('name')} />
      <Select
        label={t('projects.allocRules.method')}
        allowDeselect={false}
        data={METHODS.map((value) => ({ value, label: allocMethodLabel(value) }))}
        value={method}
        onChange={(next) => form.set({ method: (next as AllocationRule['method']) ?? 'equal' })}
      />
      <SearchMultiSelect
        label={t('projects.allocRules.projects')}
        data={openProjects.map((project) => ({ value: String(project.id), label: projectLabel(project) }))}
        {...selected}
        {...getChoices(projects, selected.error).field}
      />
      {method === 'ratio' &&
        selected.value.map((id) => (
          <NumberField
            key={id}
            label={t('projects.allocRules.weightLabel', { label: nameOf(id) })}
            value={weights[id] ?? ''}
            onChange={(weight) => form.set({ weights: { ...weights, [id]: weight } })}
          />
        ))}
      {method === 'ratio' && weightsError && <Input.Error role="alert">{weightsError}</Input.Error>}
    </FormDialog>
  );
}
