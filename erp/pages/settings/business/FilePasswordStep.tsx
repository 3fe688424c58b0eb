import { Button, PasswordInput, Progress, Stack, Text } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from '../../../frame/useTranslation';
import { checkPasswordStrength, strengthColor } from './passwordStrength';

export function FilePasswordStep({ onDone }: { onDone(password: string): void }) {
  const { t } = useTranslation();
  const [password, setPassword] = useState('');
  const [again, setAgain] = useState('');
  const [isTried, setIsTried] = useState(false);
  const { score, ...strength } = checkPasswordStrength(password);
  const warnings = strength.warnings.map((warning) => t(warning)).join(' · ');
  const error = warnings || (score < 2 ? t('settings.business.filePasswordTooWeak') : null);

  function submit(event: FormEvent) {
    event.preventDefault();
    setIsTried(true);
    if (!error && password === again) onDone(password);
  }

  return (
    <form onSubmit={submit}>
      <Stack>
        <Text size="sm">{t('settings.business.filePasswordHelp')}</Text>
        <div>
          <PasswordInput
            autoComplete="new-password"
            label={t('settings.business.filePassword')}
            placeholder={t('settings.business.filePasswordPlaceholder')}
            value={password}
            error={isTried && error}
            onChange={(event) => setPassword(event.currentTarget.value)}
          />
          <Progress
            size={6}
            mt={6}
            value={score * 25}
            color={strengthColor(score)}
            aria-label={t('settings.business.filePassword')}
          />
          {warnings && !(isTried && error) && (
            <Text size="xs" c="red" mt={4}>
              {warnings}
            </Text>
          )}
          <Text size="xs" c="dimmed" mt={4}>
            {t('settings.business.filePasswordDescription')}
          </Text>
        </div>
        <PasswordInput
          autoComplete="new-password"
          label={t('settings.business.confirmFilePassword')}
          placeholder={t('settings.business.filePasswordPlaceholder')}
          value={again}
          error={isTried && password !== again && t('settings.business.filePasswordsDoNotMatch')}
          onChange={(event) => setAgain(event.currentTarget.value)}
        />
        <Button type="submit" variant="filled" style={{ alignSelf: 'start' }}>
          {t('settings.business.continueToDownload')}
        </Button>
      </Stack>
    </form>
  );
}
