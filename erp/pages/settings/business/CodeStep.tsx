import { Button, Stack, Text, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { Ltr } from '../../../../common/office/Ltr';
import { tenantChanges } from '../../../api/administration/tenant';
import { useTranslation } from '../../../frame/useTranslation';

interface CodeStepProps {
  email: string;
  token: string;
  onDone(token: string): void;
}

export function CodeStep({ email, token, onDone }: CodeStepProps) {
  const { t } = useTranslation();
  const [isSent, setIsSent] = useState(false);
  const [code, setCode] = useState('');
  const [isTried, setIsTried] = useState(false);
  const request = useChange(tenantChanges.requestPauseOtp, { onDone: () => setIsSent(true) });
  const verify = useChange(tenantChanges.verifyPauseOtp, {
    onDone: ({ pause_token }) => onDone(pause_token),
  });
  const isWhole = /^\d{6}$/.test(code);

  function submit(event: FormEvent) {
    event.preventDefault();
    setIsTried(true);
    if (isWhole) verify.press({ pause_token: token, code });
  }

  return (
    <Stack>
      <Text size="sm">
        {t('settings.business.otpSentTo')} <Ltr>{email}</Ltr>
      </Text>
      <Button loading={request.isPending} onClick={() => request.press(token)} style={{ alignSelf: 'start' }}>
        {t(isSent ? 'settings.business.resendOtp' : 'settings.business.sendOtp')}
      </Button>
      <FailureAlert error={request.error} />
      {isSent && (
        <form onSubmit={submit}>
          <Stack>
            <TextInput
              autoFocus
              dir="ltr"
              inputMode="numeric"
              autoComplete="one-time-code"
              maxLength={6}
              label={t('settings.business.otpCode')}
              placeholder="123456"
              value={code}
              error={isTried && !isWhole && t('settings.business.otp6Digits')}
              onChange={(event) => setCode(event.currentTarget.value)}
            />
            <FailureAlert error={verify.error} />
            <Button type="submit" variant="filled" loading={verify.isPending} style={{ alignSelf: 'start' }}>
              {t('settings.business.verifyOtp')}
            </Button>
          </Stack>
        </form>
      )}
    </Stack>
  );
}
