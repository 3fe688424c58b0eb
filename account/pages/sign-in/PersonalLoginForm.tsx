import { Alert, Button, Stack, Text, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { isRefusal } from '../../../common/calls/sendOnce';
import { PORTAL_PAGES, replaceSignInPage, toShellHandoffUrl } from '../../../common/session/handoff';
import { CODE_LENGTH, OneTimeCodeInput } from '../../../common/session/OneTimeCodeInput';
import { useCodeSentTo } from '../../../common/session/useCodeSentTo';
import { requestCustomerOtp, verifyCustomerOtp } from '../../api/customerSignIn';
import { useTexts } from '../../frame/i18n';
import { redirectTo } from '../../shared/redirectTo';
import { useActions } from '../../shared/useActions';

/** Signs in to the consumer portal with a code sent to the phone; the hub itself stays signed out. */
export function PersonalLoginForm() {
  const t = useTexts();
  const [codeSentTo, noteCode] = useCodeSentTo();
  const [phone, setPhone] = useState(codeSentTo);
  const [code, setCode] = useState('');
  const { busy, failure, run, clearFailure } = useActions();

  function send(event: FormEvent) {
    event.preventDefault();
    void run('send', async () => {
      const answer = await requestCustomerOtp(phone);
      setPhone(answer.phone);
      noteCode(answer.phone);
    });
  }

  function verify(event: FormEvent) {
    event.preventDefault();
    void run('verify', async () => {
      const { redirect_url } = await verifyCustomerOtp(phone, code).catch((error: unknown) => {
        // Clears a wrong code, but keeps it after a network error, when it may still be valid.
        if (isRefusal(error)) setCode('');
        throw error;
      });
      await redirectTo(toShellHandoffUrl(redirect_url, PORTAL_PAGES.customer), replaceSignInPage);
    });
  }

  function changeNumber() {
    noteCode();
    setCode('');
    clearFailure();
  }

  const alert = failure && <Alert color="red">{failure}</Alert>;
  if (!codeSentTo) {
    return (
      <form onSubmit={send}>
        <Stack>
          <TextInput
            label={t('login.personalPhoneLabel')}
            placeholder={t('login.personalPhonePlaceholder')}
            type="tel"
            autoComplete="tel"
            required
            autoFocus
            value={phone}
            onChange={(event) => setPhone(event.currentTarget.value)}
          />
          {alert}
          <Button type="submit" variant="filled" fullWidth loading={busy !== null}>
            {t('login.personalSendOtp')}
          </Button>
        </Stack>
      </form>
    );
  }

  const prompt = t('login.personalOtpPrompt', { phone });
  return (
    <form onSubmit={verify}>
      <Stack align="center">
        <Text ta="center">{prompt}</Text>
        <OneTimeCodeInput value={code} onChange={setCode} label={prompt} autoFocus />
        {alert}
        <Button
          type="submit"
          variant="filled"
          fullWidth
          loading={busy !== null}
          disabled={code.length !== CODE_LENGTH}
        >
          {t('login.personalVerify')}
        </Button>
        <Button variant="subtle" size="xs" onClick={changeNumber}>
          {t('login.personalChangeNumber')}
        </Button>
      </Stack>
    </form>
  );
}
