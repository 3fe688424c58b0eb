import { Button, Stack, Text, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from '../../frame/useTranslation';
import { isEmail } from '../../shared/isEmail';
import { BackButton } from './BackButton';

interface ForgotFormProps {
  busy: boolean;
  onSubmit(email: string): void;
  onBack(): void;
}

export function ForgotForm({ busy, onSubmit, onBack }: ForgotFormProps) {
  const { t } = useTranslation();
  const [email, setEmail] = useState('');
  const [isChecked, setChecked] = useState(false);

  function submit(event: FormEvent) {
    event.preventDefault();
    setChecked(true);
    if (isEmail(email)) onSubmit(email.trim().toLowerCase());
  }

  return (
    <form onSubmit={submit} noValidate>
      <Stack>
        <Text>{t('auth.forgot.subtitle')}</Text>
        <TextInput
          autoFocus
          label={t('auth.forgot.emailLabel')}
          placeholder={t('auth.forgot.emailPlaceholder')}
          type="email"
          autoComplete="username"
          value={email}
          onChange={(event) => setEmail(event.currentTarget.value)}
          error={isChecked && !isEmail(email) && t('common.validation.emailInvalid')}
        />
        <Button type="submit" variant="filled" loading={busy}>
          {t('auth.forgot.sendOtpButton')}
        </Button>
        <BackButton disabled={busy} onClick={onBack}>
          {t('auth.forgot.backToLogin')}
        </BackButton>
      </Stack>
    </form>
  );
}
