import { PasswordInput, type PasswordInputProps } from '@mantine/core';
import { useTranslation } from 'react-i18next';

/** The signed-in user's own password, required to change the login of others. */
export function ActorPasswordField(props: PasswordInputProps) {
  const { t } = useTranslation();
  return (
    <PasswordInput
      label={t('hrm.actorPassword')}
      description={t('hrm.actorPasswordHint')}
      autoComplete="current-password"
      {...props}
    />
  );
}
