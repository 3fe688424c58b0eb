import { Checkbox, Textarea, TextInput } from '@mantine/core';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../common/office/toasts';
import { costCenterChanges } from '../../api/treasury/budgets';
import { useTranslation } from '../../frame/useTranslation';
import { FormDialog } from '../../shared/FormDialog';

const NEW = { code: '', name: '', note: '', active: true };

export function NewCostCenter({ opened, onClose }: { opened: boolean; onClose(): void }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: NEW,
    change: costCenterChanges.createCostCenter,
    input: (_, { code, name, note, active }) => ({
      code: code.trim(),
      name: name.trim(),
      ...(note.trim() && { note: note.trim() }),
      active,
    }),
    check: ({ code, name }) => ({
      code: code.trim() ? null : t('cst.validation.codeRequired'),
      name: name.trim() ? null : t('cst.validation.nameRequired'),
    }),
    onSaved() {
      showSuccessToast(t('cst.notifications.created'));
      onClose();
    },
  });
  return (
    <FormDialog
      title={t('cst.modal.createTitle')}
      opened={opened}
      onClose={onClose}
      size={440}
      form={form}
      saveText={t('common.actions.create')}
    >
      <TextInput required data-autofocus dir="ltr" label={t('common.field.code')} {...form.field('code')} />
      <TextInput required label={t('common.field.name')} {...form.field('name')} />
      <Textarea autosize label={t('common.field.memo')} {...form.field('note')} />
      <Checkbox label={t('common.field.active')} {...form.field('active')} />
    </FormDialog>
  );
}
