import { PasswordInput } from '@mantine/core';
import { useTexts } from '../../frame/i18n';

/** The password by which a person confirms a change; its name in the form is `current`. */
export function CurrentPassword({ description }: { description?: string }) {
  const t = useTexts();
  return (
    <PasswordInput
      label={t('security.currentPassword')}
      description={description}
      name="current"
      autoComplete="current-password"
      required
      withAsterisk={false}
    />
  );
}
