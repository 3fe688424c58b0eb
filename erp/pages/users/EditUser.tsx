import { PasswordInput, TextInput } from '@mantine/core';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../common/office/toasts';
import { type User, userChanges } from '../../api/administration/users';
import { useTranslation } from '../../frame/useTranslation';
import { FormDialog } from '../../shared/FormDialog';
import { isEmail } from '../../shared/isEmail';

export function EditUser({ user, onClose }: { user: User; onClose(): void }) {
  const { t } = useTranslation();
  const isOtherEmail = (email: string) => email.trim() !== (user.email ?? '');
  const record = {
    full_name: user.full_name ?? '',
    email: user.email ?? '',
    phone: user.phone ?? '',
    password: '',
  };
  // Emptied fields keep their old value.
  const fieldsOf = ({ full_name, email, phone }: typeof record) => ({
    full_name: full_name.trim() || user.full_name,
    email: email.trim() || user.email,
    phone: phone.trim() || user.phone,
  });
  const form = useRecordForm({
    record,
    change: userChanges.updateUser,
    input: (_, values) => ({
      id: user.id,
      opened: fieldsOf(record),
      edited: fieldsOf(values),
      ...(isOtherEmail(values.email) && { password: values.password }),
    }),
    check: ({ full_name, email, password }) => ({
      full_name: full_name.trim() ? null : t('common.validation.nameRequired'),
      email: isEmail(email) ? null : t('common.validation.emailInvalid'),
      password: !isOtherEmail(email)
        ? null
        : !password.trim()
          ? t('session.users.editModal.passwordRequired')
          : password.trim().length < 4
            ? t('session.users.editModal.passwordTooShort')
            : null,
    }),
    onSaved() {
      showSuccessToast(t('session.users.notification.updated'));
      onClose();
    },
  });
  return (
    <FormDialog title={t('session.users.editModal.title')} opened onClose={onClose} size={480} form={form}>
      <TextInput
        data-autofocus
        autoComplete="off"
        label={t('session.users.editModal.fullNameLabel')}
        {...form.field('full_name')}
      />
      <TextInput
        type="email"
        dir="ltr"
        autoComplete="off"
        label={t('session.users.editModal.emailLabel')}
        {...form.field('email')}
      />
      <TextInput
        type="tel"
        dir="ltr"
        autoComplete="off"
        label={t('common.field.phone')}
        {...form.field('phone')}
      />
      <PasswordInput
        autoComplete="current-password"
        label={t('session.users.editModal.currentPasswordLabel')}
        description={t('session.users.editModal.currentPasswordDescription')}
        {...form.field('password')}
      />
    </FormDialog>
  );
}
