import { Select, SimpleGrid, Textarea, TextInput } from '@mantine/core';
import { type RecordForm, useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type Project, projectChanges } from '../../../api/books/projects';
import { t as translate, useTranslation } from '../../../frame/useTranslation';
import { amountError, formatDecimal } from '../../../shared/amounts';
import { FormDialog } from '../../../shared/FormDialog';
import { PROJECT_STATUSES, projectStatusLabel } from '../shared/projectText';
import { optionalAmount } from './optionalAmount';

interface ProjectDialogProps {
  opened: boolean;
  onClose(): void;
  onFailure(error: unknown): void;
}

interface ProjectValues {
  name: string;
  note: string;
  estimated_total_cost: string;
  contract_value: string;
}

const checkProject = ({ name, estimated_total_cost, contract_value }: ProjectValues) => ({
  name: name.trim() ? null : translate('projects.list.validation.nameRequired'),
  estimated_total_cost: amountError(estimated_total_cost),
  contract_value: amountError(contract_value),
});
const amounts = ({ estimated_total_cost, contract_value }: ProjectValues) => ({
  estimated_total_cost: optionalAmount(estimated_total_cost),
  contract_value: optionalAmount(contract_value),
});

export function NewProject({ opened, onClose, onFailure }: ProjectDialogProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { name: '', note: '', estimated_total_cost: '', contract_value: '' },
    change: projectChanges.createProject,
    input: (_, values) => ({
      name: values.name.trim(),
      ...(values.note.trim() && { note: values.note.trim() }),
      ...amounts(values),
    }),
    check: checkProject,
    onFailure,
    onSaved() {
      showSuccessToast(t('projects.list.created'));
      onClose();
    },
  });
  return (
    <FormDialog
      title={t('projects.list.newTitle')}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.create')}
    >
      <ProjectFields form={form} amountNote={t('common.option.optional')} />
    </FormDialog>
  );
}

const typedAmount = (amount: string | null) => (amount ? formatDecimal(amount) : '');

export function EditProject({
  project,
  opened,
  onClose,
  onFailure,
}: ProjectDialogProps & { project: Project }) {
  const { t } = useTranslation();
  const record = {
    name: project.name,
    note: project.note ?? '',
    status: project.status,
    estimated_total_cost: typedAmount(project.estimated_total_cost),
    contract_value: typedAmount(project.contract_value),
  };
  const fieldsOf = (values: typeof record) => ({
    name: values.name.trim(),
    note: values.note.trim() || null,
    status: values.status,
    ...amounts(values),
  });
  const form = useRecordForm({
    record,
    change: projectChanges.updateProject,
    input: (_, values) => ({ id: project.id, opened: fieldsOf(record), edited: fieldsOf(values) }),
    check: (values) => checkProject(values),
    onFailure,
    onSaved() {
      showSuccessToast(t('projects.list.updated'));
      onClose();
    },
  });
  return (
    <FormDialog title={t('projects.list.editTitle')} opened={opened} onClose={onClose} form={form}>
      <ProjectFields form={form} />
      <Select
        label={t('common.field.status')}
        allowDeselect={false}
        data={PROJECT_STATUSES.map((value) => ({ value, label: projectStatusLabel(value) }))}
        {...form.field('status')}
      />
    </FormDialog>
  );
}

interface ProjectFieldsProps {
  form: Pick<RecordForm<ProjectValues>, 'field'>;
  amountNote?: string;
}

function ProjectFields({ form, amountNote }: ProjectFieldsProps) {
  const { t } = useTranslation();
  return (
    <>
      <TextInput required data-autofocus label={t('common.field.name')} {...form.field('name')} />
      <Textarea autosize minRows={2} label={t('projects.list.note')} {...form.field('note')} />
      <SimpleGrid cols={2}>
        <NumberField
          label={t('projects.list.estimatedTotalCost')}
          description={amountNote}
          {...form.field('estimated_total_cost')}
        />
        <NumberField
          label={t('projects.list.contractValue')}
          description={amountNote}
          {...form.field('contract_value')}
        />
      </SimpleGrid>
    </>
  );
}
