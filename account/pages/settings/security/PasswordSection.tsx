import { PasswordInput, Text } from '@mantine/core';
import { ExplainedError } from '../../../../common/failures/failureText';
import { changePassword } from '../../../api/credentials';
import { useAuth } from '../../../frame/AuthProvider';
import { useTexts } from '../../../frame/i18n';
import { SubmitForm } from '../../../shared/SubmitForm';
import { CurrentPassword } from './CurrentPassword';
import { SectionCard } from './SectionCard';

const READING_TIME_MS = 2500;

/** `forced`: the account can't be used until the password is changed. */
export function PasswordSection({ forced }: { forced: boolean }) {
  const t = useTexts();
  const { logout } = useAuth();

  async function submit({
    current,
    password,
    confirmation,
  }: Record<'current' | 'password' | 'confirmation', string>) {
    if (password !== confirmation) throw new ExplainedError(t('security.passwordMismatch'));
    await changePassword({ current_password: current, new_password: password });
    // The service has ended all sessions, including this one. The delay leaves time to read the message.
    setTimeout(logout, READING_TIME_MS);
    return t('security.passwordUpdatedSuccess');
  }

  const field = { autoComplete: 'new-password', required: true };
  return (
    <SectionCard title={t('security.changePasswordTitle')}>
      <SubmitForm
        submitLabel={t('security.updatePassword')}
        submitProps={{ variant: forced ? 'filled' : 'default' }}
        onSubmit={submit}
      >
        <CurrentPassword />
        <PasswordInput {...field} label={t('security.newPassword')} name="password" />
        <PasswordInput {...field} label={t('security.confirmNewPassword')} name="confirmation" />
        <Text size="sm" c="dimmed">
          {t('security.passwordRequirements')}
        </Text>
      </SubmitForm>
    </SectionCard>
  );
}
