import { Modal, Text, Textarea, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useLocation } from 'react-router';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { showSuccessToast } from '../../../common/office/toasts';
import { bugReportChanges } from '../../api/settings/bugReports';
import { useDialogForm } from '../../shared/useDialogForm';

const EMPTY = { title: '', description: '' };
const MAX_TITLE_LENGTH = 200;

/** Keeps what was typed while it is closed. */
export function NewReportDialog({ opened, onClose }: { opened: boolean; onClose: () => void }) {
  const { t } = useTranslation();
  const { pathname, search } = useLocation();
  const form = useDialogForm(opened, {
    record: EMPTY,
    change: bugReportChanges.create,
    input: (_, { title, description }) => ({
      title: title.trim(),
      description: description.trim(),
      page_url: pathname + search,
    }),
    onSaved() {
      showSuccessToast(t('bugReports.submitted'));
      onClose();
    },
  });
  const { title, description } = form.values;
  return (
    <Modal opened={opened} onClose={onClose} title={t('bugReports.newReport')}>
      <FormFrame
        isLong
        form={form}
        isIncomplete={!title.trim() || !description.trim()}
        saveText={t('bugReports.submit')}
        failedTitle={t('bugReports.submitFailed')}
      >
        <TextInput
          data-autofocus
          withAsterisk
          dir="auto"
          maxLength={MAX_TITLE_LENGTH}
          label={t('bugReports.fieldTitle')}
          placeholder={t('bugReports.fieldTitlePh')}
          {...form.field('title')}
        />
        <Textarea
          withAsterisk
          dir="auto"
          rows={5}
          label={t('bugReports.fieldDescription')}
          placeholder={t('bugReports.fieldDescriptionPh')}
          {...form.field('description')}
        />
        <Text size="sm" c="dimmed">
          {t('bugReports.pageHint', { page: pathname })}
        </Text>
      </FormFrame>
    </Modal>
  );
}
