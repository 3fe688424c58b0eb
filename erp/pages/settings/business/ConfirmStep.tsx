import { Alert, Button, PasswordInput, Stack, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { tenantChanges } from '../../../api/administration/tenant';
import { useTranslation } from '../../../frame/useTranslation';

export function ConfirmStep({ onDone }: { onDone(token: string): void }) {
  const { t } = useTranslation();
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const [isTried, setIsTried] = useState(false);
  const verify = useChange(tenantChanges.verifyPausePassword, {
    onDone: ({ pause_token }) => onDone(pause_token),
  });
  const isConfirmed = confirmation === 'PAUSE';

  function submit(event: FormEvent) {
    event.preventDefault();
    setIsTried(true);
    if (password && isConfirmed) verify.press({ password, confirmation });
  }

  return (
    <form onSubmit={submit}>
      <Stack>
        <Alert color="red">{t('settings.business.pauseWarning')}</Alert>
        <PasswordInput
          autoComplete="current-password"
          label={t('settings.business.currentPassword')}
          placeholder={t('settings.business.currentPasswordPlaceholder')}
          value={password}
          error={isTried && !password && t('settings.business.passwordRequired')}
          onChange={(event) => setPassword(event.currentTarget.value)}
        />
        <TextInput
          dir="ltr"
          autoComplete="off"
          label={t('settings.business.confirmationLabel')}
          placeholder="PAUSE"
          value={confirmation}
          error={isTried && !isConfirmed && t('settings.business.confirmationMustBePause')}
          onChange={(event) => setConfirmation(event.currentTarget.value)}
        />
        <FailureAlert error={verify.error} />
        <Button
          type="submit"
          variant="filled"
          color="red"
          loading={verify.isPending}
          style={{ alignSelf: 'start' }}
        >
          {t('settings.business.continueToOtp')}
        </Button>
      </Stack>
    </form>
  );
}
