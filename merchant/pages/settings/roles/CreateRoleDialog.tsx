import { Modal, Stack, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { type HrmRole, roleChanges } from '../../../api/staff/roles';
import { DialogFoot } from './DialogFoot';
import { onSubmit } from './onSubmit';

const EMPTY = { code: '', name_bn: '' };

interface CreateRoleDialogProps {
  opened: boolean;
  onClose(): void;
  onCreated(role: HrmRole): void;
  onFailure(error: unknown): void;
}

/** What was typed is still there when somebody goes back and opens it again. */
export function CreateRoleDialog({ opened, onClose, onCreated, onFailure }: CreateRoleDialogProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: EMPTY,
    change: roleChanges.create,
    input: (_, { code, name_bn }) => ({ code: code.trim().toLowerCase(), name_bn: name_bn.trim() }),
    onSaved(role) {
      form.set(EMPTY);
      onCreated(role);
    },
    onFailure,
  });
  const { code, name_bn } = form.values;
  return (
    <Modal opened={opened} onClose={onClose} title={t('hrm.createRole')}>
      <form onSubmit={onSubmit(form.submit)}>
        <Stack>
          <TextInput
            data-autofocus
            label={t('hrm.roleCode')}
            description={t('hrm.roleCodeHint')}
            dir="ltr"
            autoCapitalize="none"
            {...form.field('code')}
          />
          <TextInput label={t('hrm.roleName')} dir="auto" {...form.field('name_bn')} />
          <DialogFoot
            error={form.error}
            onBack={onClose}
            submitText={t('hrm.createRole')}
            isPending={form.isPending}
            isIncomplete={!code.trim() || !name_bn.trim()}
          />
        </Stack>
      </form>
    </Modal>
  );
}
