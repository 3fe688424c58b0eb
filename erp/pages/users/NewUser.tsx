import { PasswordInput, Text, TextInput } from '@mantine/core';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../common/office/toasts';
import { userChanges } from '../../api/administration/users';
import { useTranslation } from '../../frame/useTranslation';
import { FormDialog } from '../../shared/FormDialog';
import { isEmail } from '../../shared/isEmail';
import { RoleSelect } from './shared/RoleSelect';

const NEW = { full_name: '', email: '', password: '', role_id: null as number | null };

export function NewUser({ opened, onClose }: { opened: boolean; onClose(): void }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: NEW,
    change: userChanges.inviteUser,
    input: (_, { full_name, email, password, role_id }) => ({
      full_name: full_name.trim(),
      email: email.trim(),
      password,
      role_id: Number(role_id),
    }),
    check: ({ full_name, email, password, role_id }) => ({
      full_name: full_name.trim() ? null : t('common.validation.nameRequired'),
      email: isEmail(email) ? null : t('common.validation.emailInvalid'),
      password: password.trim().length >= 4 ? null : t('session.users.inviteModal.passwordTooShort'),
      role_id: role_id === null ? t('common.validation.roleRequired') : null,
    }),
    onSaved() {
      showSuccessToast(t('session.users.notification.invited'));
      onClose();
    },
  });
  return (
    <FormDialog
      title={t('session.users.inviteModal.title')}
      opened={opened}
      onClose={onClose}
      size={480}
      form={form}
      saveText={t('session.users.inviteModal.inviteButton')}
    >
      <Text size="sm" c="dimmed">
        {t('session.users.inviteModal.description')}
      </Text>
      <TextInput
        data-autofocus
        autoComplete="off"
        label={t('session.users.inviteModal.fullNameLabel')}
        {...form.field('full_name')}
      />
      <TextInput
        type="email"
        dir="ltr"
        autoComplete="off"
        label={t('session.users.inviteModal.emailLabel')}
        {...form.field('email')}
      />
      <PasswordInput
        autoComplete="new-password"
        label={t('session.users.inviteModal.passwordLabel')}
        placeholder={t('session.users.inviteModal.passwordPlaceholder')}
        description={t('session.users.inviteModal.passwordDescription')}
        {...form.field('password')}
      />
      <RoleSelect label={t('session.users.inviteModal.roleLabel')} {...form.field('role_id')} />
    </FormDialog>
  );
}
