import { useQuery } from '@tanstack/react-query';
import { getChoices } from '../../../common/office/form/getChoices';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../common/office/toasts';
import { companyQueries } from '../../api/administration/companies';
import { groupChanges } from '../../api/books/group';
import { useTranslation } from '../../frame/useTranslation';
import { useOpenCompany } from '../../shared/companies/useOpenCompany';
import { FormDialog } from '../../shared/FormDialog';
import { IdSelect } from '../../shared/pickers/IdSelect';

/** Creates a relation between the open company and another one. */
export function NewRelation({ opened, onClose }: { opened: boolean; onClose(): void }) {
  const { t } = useTranslation();
  const openCompany = useOpenCompany()?.id;
  const companies = useQuery(companyQueries.active());
  const form = useRecordForm({
    record: { counterpart_id: null as number | null },
    change: groupChanges.createIcoRelation,
    input: (_, { counterpart_id }) => ({
      company_id: openCompany as number,
      counterpart_company_id: counterpart_id as number,
    }),
    check: ({ counterpart_id }) => ({
      counterpart_id: counterpart_id === null ? t('intercompany.validation.counterpartRequired') : null,
    }),
    onSaved() {
      showSuccessToast(t('intercompany.notifications.relationCreated'));
      onClose();
    },
  });
  const counterpart = form.field('counterpart_id');
  return (
    <FormDialog
      title={t('intercompany.modal.createRelationTitle')}
      opened={opened}
      onClose={onClose}
      size={440}
      form={form}
      saveText={t('common.actions.create')}
    >
      <IdSelect
        required
        data-autofocus
        label={t('intercompany.counterpartCompany')}
        choices={(companies.data ?? [])
          .filter(({ id }) => id !== openCompany)
          .map(({ id, name }) => ({ id, label: name }))}
        {...counterpart}
        {...getChoices(companies, counterpart.error).field}
      />
    </FormDialog>
  );
}
