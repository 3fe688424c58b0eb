import { PasswordInput, type PasswordInputProps } from '@mantine/core';
import { useAuth } from '../../../frame/AuthProvider';
import { useTexts } from '../../../frame/i18n';

/** Field for the current password, which confirms a change; its name in the form is `current`. */
export function CurrentPassword(props: PasswordInputProps) {
  const t = useTexts();
  const { email } = useAuth();
  return (
    <>
      {/* Tells password managers which account the password belongs to. */}
      <input hidden readOnly name="username" autoComplete="username" value={email ?? ''} />
      <PasswordInput
        label={t('security.currentPassword')}
        name="current"
        autoComplete="current-password"
        required
        {...props}
      />
    </>
  );
}
