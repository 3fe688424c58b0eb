import { PasswordInput, type PasswordInputProps } from '@mantine/core';
import { useTranslation } from 'react-i18next';

/** Whoever changes the login of others proves that it is them. */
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
