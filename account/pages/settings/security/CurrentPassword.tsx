import { PasswordInput, type PasswordInputProps } from '@mantine/core';
import { useAuth } from '../../../frame/AuthProvider';
import { useTexts } from '../../../frame/i18n';

/** The password by which a person confirms a change; its name in the form is `current`. */
export function CurrentPassword(props: PasswordInputProps) {
  const t = useTexts();
  const { email } = useAuth();
  return (
    <>
      {/* Tells a password manager whose password this is. */}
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
