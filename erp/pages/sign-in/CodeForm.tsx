import { Button, Stack, Text, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { latinDigits } from '../../../common/values/latinDigits';
import { useTranslation } from '../../frame/useTranslation';
import { BackButton } from './BackButton';
import classes from './LoginPage.module.css';

interface CodeFormProps {
  busy: boolean;
  onSubmit(code: string): void;
  onBack(): void;
}

/** The second factor: six digits from an app, or a longer backup code. */
export function CodeForm({ busy, onSubmit, onBack }: CodeFormProps) {
  const { t } = useTranslation();
  const [code, setCode] = useState('');
  const [isChecked, setChecked] = useState(false);
  const isWhole = code.trim().length >= 6;

  function submit(event: FormEvent) {
    event.preventDefault();
    setChecked(true);
    if (isWhole) onSubmit(latinDigits(code.trim()));
  }

  return (
    <form onSubmit={submit}>
      <Stack>
        <Text>{t('auth.step.totp.subtitle')}</Text>
        <TextInput
          autoFocus
          label={t('auth.step.totp.codeLabel')}
          placeholder={t('auth.step.totp.codePlaceholder')}
          autoComplete="one-time-code"
          classNames={{ input: classes.code }}
          value={code}
          onChange={(event) => setCode(event.currentTarget.value)}
          error={isChecked && !isWhole && t('auth.validation.totpCodeRequired')}
        />
        <Button type="submit" variant="filled" loading={busy}>
          {t('auth.step.totp.confirmButton')}
        </Button>
        <BackButton disabled={busy} onClick={onBack}>
          {t('auth.step.totp.backToOtp')}
        </BackButton>
      </Stack>
    </form>
  );
}
