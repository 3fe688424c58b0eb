import { Button, PasswordInput, Stack, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from '../../frame/useTranslation';
import { isEmail } from '../../shared/isEmail';

interface PasswordFormProps {
  busy: boolean;
  onSubmit(email: string, password: string): void;
  onForgot(): void;
}

export function PasswordForm({ busy, onSubmit, onForgot }: PasswordFormProps) {
  const { t } = useTranslation();
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  const [isChecked, setChecked] = useState(false);

  function submit(event: FormEvent) {
    event.preventDefault();
    setChecked(true);
    if (isEmail(email) && password) onSubmit(email.trim().toLowerCase(), password);
  }

  return (
    <form onSubmit={submit} noValidate>
      <Stack>
        <TextInput
          label={t('auth.login.emailLabel')}
          placeholder={t('auth.login.emailPlaceholder')}
          type="email"
          autoComplete="username"
          value={email}
          onChange={(event) => setEmail(event.currentTarget.value)}
          error={isChecked && !isEmail(email) && t('common.validation.emailInvalid')}
        />
        <PasswordInput
          label={t('auth.login.passwordLabel')}
          placeholder={t('auth.login.passwordPlaceholder')}
          autoComplete="current-password"
          value={password}
          onChange={(event) => setPassword(event.currentTarget.value)}
          error={isChecked && !password && t('auth.validation.passwordRequired')}
        />
        <Button type="submit" variant="filled" loading={busy}>
          {t('auth.login.loginButton')}
        </Button>
        <Button variant="subtle" w="fit-content" onClick={onForgot}>
          {t('auth.login.forgotPassword')}
        </Button>
      </Stack>
    </form>
  );
}
