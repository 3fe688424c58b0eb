import { Modal, Stack, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { type HrmRole, roleChanges } from '../../../api/staff/roles';
import { DialogFoot } from './DialogFoot';
import { onSubmit } from './onSubmit';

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
      <form onSubmit={onSubmit(form.submit)}>
        <Stack>
          <TextInput data-autofocus label={t('hrm.roleName')} dir="auto" {...form.field('name_bn')} />
          <DialogFoot
            error={form.error}
            onBack={onClose}
            submitText={t('common.save')}
            isPending={form.isPending}
            isIncomplete={!form.values.name_bn.trim()}
          />
        </Stack>
      </form>
    </Modal>
  );
}
