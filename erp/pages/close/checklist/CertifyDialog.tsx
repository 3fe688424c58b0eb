import { Text } from '@mantine/core';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type CloseTask, periodChanges } from '../../../api/books/periods';
import { useTranslation } from '../../../frame/useTranslation';
import { FormDialog } from '../../../shared/FormDialog';
import { AccountSelect } from '../../../shared/pickers/AccountSelect';

interface CertifyDialogProps {
  task: CloseTask;
  opened: boolean;
  onClose(): void;
}

/** Certifies the balance of an account. */
export function CertifyDialog({ task, opened, onClose }: CertifyDialogProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { account_id: task.account_id },
    change: periodChanges.certifyCloseTask,
    input: (_, { account_id }) => ({ id: task.id, account_id: account_id as number }),
    onSaved() {
      showSuccessToast(t('close.checklist.notifications.certified'));
      onClose();
    },
  });
  return (
    <FormDialog
      title={t('close.checklist.certifyModal.title')}
      opened={opened}
      onClose={onClose}
      size={440}
      form={form}
      saveText={t('close.checklist.certifyModal.certifyButton')}
      isIncomplete={form.values.account_id === null}
    >
      <Text fw={600}>{task.label}</Text>
      <AccountSelect
        data-autofocus
        label={t('common.field.account')}
        nothingFoundMessage={t('close.checklist.certifyModal.nothingFound')}
        {...form.field('account_id')}
      />
    </FormDialog>
  );
}
