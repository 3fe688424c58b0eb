import { Modal, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { type HrmRole, roleChanges } from '../../../api/staff/roles';

interface RenameRoleDialogProps {
  role: HrmRole;
  onClose(): void;
  onDone(): void;
  onFailure(error: unknown): void;
}

export function RenameRoleDialog({ role, onClose, onDone, onFailure }: RenameRoleDialogProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { name_bn: role.name_bn || role.code },
    change: roleChanges.rename,
    input: (_, { name_bn }) => ({ code: role.code, name_bn: name_bn.trim() }),
    onSaved: onDone,
    onFailure,
  });
  return (
    <Modal opened onClose={onClose} title={t('hrm.renameRole')}>
      <FormFrame
        form={form}
        cancel={onClose}
        cancelText={t('common.back')}
        isIncomplete={!form.values.name_bn.trim()}
        saveText={t('common.save')}
      >
        <TextInput data-autofocus label={t('hrm.roleName')} dir="auto" {...form.field('name_bn')} />
      </FormFrame>
    </Modal>
  );
}
