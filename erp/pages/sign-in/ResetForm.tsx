import { Button, PasswordInput, Stack, Text } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { CODE_LENGTH, OneTimeCodeInput } from '../../../common/session/OneTimeCodeInput';
import { useTranslation } from '../../frame/useTranslation';
import { BackButton } from './BackButton';

interface ResetFormProps {
  busy: boolean;
  email: string;
  onSubmit(code: string, password: string): void;
  onBack(): void;
}

/** Sets a new password with the code that was sent, and signs in. */
export function ResetForm({ busy, email, onSubmit, onBack }: ResetFormProps) {
  const { t } = useTranslation();
  const [code, setCode] = useState('');
  const [password, setPassword] = useState('');
  const [repeated, setRepeated] = useState('');
  const [isChecked, setChecked] = useState(false);
  const isWhole = code.length === CODE_LENGTH;
  const isLongEnough = password.length >= 4;

  function submit(event: FormEvent) {
    event.preventDefault();
    setChecked(true);
    if (isWhole && isLongEnough && password === repeated) onSubmit(code, password);
  }

  return (
    <form onSubmit={submit}>
      <Stack>
        <Text style={{ overflowWrap: 'anywhere' }}>{t('auth.forgot.resetSubtitle', { email })}</Text>
        <OneTimeCodeInput
          autoFocus
          label={t('common.validation.otp6Digits')}
          value={code}
          onChange={setCode}
        />
        {isChecked && !isWhole && (
          <Text size="xs" c="red" ta="center" role="alert">
            {t('common.validation.otp6Digits')}
          </Text>
        )}
        <PasswordInput
          label={t('auth.forgot.newPasswordLabel')}
          placeholder={t('auth.forgot.newPasswordPlaceholder')}
          autoComplete="new-password"
          value={password}
          onChange={(event) => setPassword(event.currentTarget.value)}
          error={isChecked && !isLongEnough && t('auth.validation.passwordMinLength')}
        />
        <PasswordInput
          label={t('auth.forgot.confirmPasswordLabel')}
          placeholder={t('auth.forgot.confirmPasswordPlaceholder')}
          autoComplete="new-password"
          value={repeated}
          onChange={(event) => setRepeated(event.currentTarget.value)}
          error={isChecked && password !== repeated && t('auth.validation.passwordsDoNotMatch')}
        />
        <Button type="submit" variant="filled" loading={busy}>
          {t('auth.forgot.resetButton')}
        </Button>
        <BackButton disabled={busy} onClick={onBack}>
          {t('auth.forgot.backToLogin')}
        </BackButton>
      </Stack>
    </form>
  );
}
