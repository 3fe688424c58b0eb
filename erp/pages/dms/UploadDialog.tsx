import { FileInput, Select } from '@mantine/core';
import IconPaperclip from '@tabler/icons-react/icons/IconPaperclip';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { showSuccessToast } from '../../../common/office/toasts';
import { ATTACHMENT_ENTITY_OPTIONS, attachmentChanges } from '../../api/administration/attachments';
import { useTranslation } from '../../frame/useTranslation';
import { FormDialog } from '../../shared/FormDialog';

/** Attaches a file to the document with the given id. */
export function UploadDialog({ opened, onClose }: { opened: boolean; onClose(): void }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { entity_type: 'manual', entity_id: '', file: null as File | null },
    change: attachmentChanges.uploadAttachment,
    input: (_, { entity_type, entity_id, file }) => ({
      entity_type,
      entity_id: Number(entity_id),
      file: file as File,
    }),
    check: ({ entity_id, file }) => ({
      entity_id: Number(entity_id) > 0 ? null : t('dms.validation.entityIdRequired'),
      file: file ? null : t('dms.validation.fileRequired'),
    }),
    onSaved() {
      onClose();
      showSuccessToast(t('dms.notifications.uploaded'));
    },
  });
  const { field, values, set } = form;
  return (
    <FormDialog
      title={t('dms.uploadModal.title')}
      opened={opened}
      onClose={onClose}
      size={440}
      form={form}
      saveText={t('common.actions.upload')}
    >
      <Select
        label={t('common.field.type')}
        required
        data={ATTACHMENT_ENTITY_OPTIONS.filter(({ value }) => value)}
        {...field('entity_type')}
      />
      <NumberField
        decimals={0}
        data-autofocus
        label={t('dms.uploadModal.entityId')}
        required
        {...field('entity_id')}
      />
      <FileInput
        label={t('dms.uploadModal.file')}
        leftSection={<IconPaperclip size={18} stroke={1.6} />}
        required
        value={values.file}
        onChange={(file) => set({ file })}
        error={field('file').error}
      />
    </FormDialog>
  );
}
