import { Modal, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { type HrmRole, roleChanges } from '../../../api/staff/roles';

const EMPTY = { code: '', name_bn: '' };

interface CreateRoleDialogProps {
  opened: boolean;
  onClose(): void;
  onCreated(role: HrmRole): void;
  onFailure(error: unknown): void;
}

/** Keeps the typed values when it is closed and opened again. */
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
      <FormFrame
        form={form}
        cancel={onClose}
        cancelText={t('common.back')}
        isIncomplete={!code.trim() || !name_bn.trim()}
        saveText={t('hrm.createRole')}
      >
        <TextInput
          data-autofocus
          label={t('hrm.roleCode')}
          description={t('hrm.roleCodeHint')}
          dir="ltr"
          autoCapitalize="none"
          {...form.field('code')}
        />
        <TextInput label={t('hrm.roleName')} dir="auto" {...form.field('name_bn')} />
      </FormFrame>
    </Modal>
  );
}
