import { PasswordInput, Text } from '@mantine/core';
import { ExplainedError } from '../../../../common/failures/failureText';
import { changePassword } from '../../../api/credentials';
import { useAuth } from '../../../frame/AuthProvider';
import { useTexts } from '../../../frame/i18n';
import { SubmitForm } from '../../../shared/SubmitForm';
import { CurrentPassword } from './CurrentPassword';
import { SectionCard } from './SectionCard';

const READING_TIME_MS = 2500;

/** `forced` when the person can do nothing else before. */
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
    // The service has ended every login, also this one. There is time to read so before the page goes.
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
