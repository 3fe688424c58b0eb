import { TextInput } from '@mantine/core';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { integrationChanges } from '../../../api/administration/integrations';
import { useTranslation } from '../../../frame/useTranslation';
import { FormDialog } from '../../../shared/FormDialog';

interface NewApiKeyProps {
  opened: boolean;
  onClose(): void;
  onCreated(created: { api_key: string; label: string }): void;
}

const NEW = { label: '' };

export function NewApiKey({ opened, onClose, onCreated }: NewApiKeyProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: NEW,
    change: integrationChanges.createApiKey,
    input: (_, { label }) => ({ label: label.trim() }),
    check: ({ label }) => ({ label: label.trim() ? null : t('integrations.validation.labelRequired') }),
    onSaved(created) {
      onClose();
      onCreated(created);
    },
  });
  return (
    <FormDialog
      title={t('integrations.modal.newApiKeyTitle')}
      opened={opened}
      onClose={onClose}
      size={440}
      form={form}
      saveText={t('common.actions.create')}
    >
      <TextInput data-autofocus label={t('common.field.label')} {...form.field('label')} />
    </FormDialog>
  );
}
