import { TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { SearchMultiSelect } from '../../../common/office/choices/SearchMultiSelect';
import { getChoices } from '../../../common/office/form/getChoices';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../common/office/toasts';
import { companyQueries } from '../../api/administration/companies';
import { groupChanges } from '../../api/books/group';
import { useTranslation } from '../../frame/useTranslation';
import { FormDialog } from '../../shared/FormDialog';
import { IdSelect } from '../../shared/pickers/IdSelect';

/** The parent belongs to its group anyway, so it is not offered as a member. */
export function NewGroup({ opened, onClose }: { opened: boolean; onClose(): void }) {
  const { t } = useTranslation();
  const companies = useQuery(companyQueries.active());
  const form = useRecordForm({
    record: { name: '', company_id: null as number | null, child_company_ids: [] as string[] },
    change: groupChanges.createConsolidationGroup,
    input: (_, { name, company_id, child_company_ids }) => ({
      name,
      company_id: company_id as number,
      child_company_ids: child_company_ids.map(Number),
    }),
    check: ({ name, company_id }) => ({
      name: name.trim() ? null : t('consolidation.validation.nameRequired'),
      company_id: company_id === null ? t('consolidation.validation.parentRequired') : null,
    }),
    onSaved() {
      showSuccessToast(t('consolidation.notifications.created'));
      onClose();
    },
  });
  const parent = form.field('company_id');
  const members = form.field('child_company_ids');
  const all = companies.data ?? [];
  return (
    <FormDialog
      title={t('consolidation.modal.createTitle')}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.create')}
    >
      <TextInput required data-autofocus label={t('common.field.name')} {...form.field('name')} />
      <IdSelect
        required
        label={t('consolidation.parent')}
        choices={all.map(({ id, name }) => ({ id, label: name }))}
        {...parent}
        {...getChoices(companies, parent.error).field}
        onChange={(id) =>
          form.set({
            company_id: id,
            child_company_ids: members.value.filter((member) => member !== String(id)),
          })
        }
      />
      <SearchMultiSelect
        withAsterisk
        label={t('consolidation.companies')}
        data={all
          .filter(({ id }) => id !== parent.value)
          .map(({ id, name }) => ({ value: String(id), label: name }))}
        {...members}
      />
    </FormDialog>
  );
}
