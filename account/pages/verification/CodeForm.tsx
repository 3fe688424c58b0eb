import { Button, Stack, Text, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { isRefusal } from '../../../common/calls/sendOnce';
import { localStore } from '../../../common/device/storage';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { ExplainedError } from '../../../common/failures/failureText';
import { CODE_LENGTH } from '../../../common/session/OneTimeCodeInput';
import { POST_LOGIN_KEY } from '../../../common/session/sharedKeys';
import { type VerifiedEmail, verifyEmailOtp } from '../../api/emailVerification';
import type { SignupProduct } from '../../api/signUp';
import { useTexts } from '../../frame/i18n';
import { AuthCardFooter } from '../../shared/layout/AuthCard';
import { setUpPath } from '../../shared/products/setUpPath';
import { ResendVerification } from '../../shared/ResendVerification';
import { useActions } from '../../shared/useActions';

interface CodeFormProps {
  email: string;
  /** The product chosen at sign-up, if known. */
  product: SignupProduct | null;
  /** Error message of the mailed link; empty without one. */
  linkFailure: string;
  /** The link's request got no response, so the address may be verified. */
  wasUnanswered: boolean;
  onVerified(answer: VerifiedEmail): Promise<void>;
}

export function CodeForm({ product, linkFailure, onVerified, ...known }: CodeFormProps) {
  const t = useTexts();
  const [email, setEmail] = useState(known.email);
  const [code, setCode] = useState('');
  const [mayBeVerified, setMayBeVerified] = useState(known.wasUnanswered);
  const { busy, failure, run, clearFailure } = useActions({ firstFailure: linkFailure });

  function submit(event: FormEvent) {
    event.preventDefault();
    void run('verify', async () => {
      if (!email || !code) throw new ExplainedError(t('verification.bothNeeded'));
      try {
        const answer = await verifyEmailOtp(email, code);
        localStore.set(POST_LOGIN_KEY, '1');
        await onVerified(answer);
      } catch (error) {
        if (!isRefusal(error)) setMayBeVerified(true);
        throw error;
      }
    });
  }

  if (busy !== null) return <Text c="dimmed">{t('verification.verifyingCode')}</Text>;
  return (
    <>
      {failure ? (
        // A code works once: if it was accepted already, the service now calls it wrong or expired.
        <FailureAlert error={mayBeVerified ? t('verification.mayBeVerified') : failure} />
      ) : (
        <Text size="sm">{t('verification.enterCode')}</Text>
      )}
      <form onSubmit={submit}>
        <Stack>
          <TextInput
            label={t('common.email')}
            name="email"
            type="email"
            autoComplete="username"
            placeholder={t('verification.emailPlaceholder')}
            required
            value={email}
            onChange={(event) => setEmail(event.currentTarget.value)}
          />
          <TextInput
            label={t('verification.code')}
            name="code"
            inputMode="numeric"
            autoComplete="one-time-code"
            placeholder="123456"
            required
            autoFocus={email !== ''}
            value={code}
            onChange={(event) => setCode(event.currentTarget.value.replace(/\s/g, '').slice(0, CODE_LENGTH))}
          />
          <Button type="submit" variant="filled" fullWidth>
            {t('verification.verify')}
          </Button>
        </Stack>
      </form>
      <ResendVerification
        email={email}
        product={product ?? undefined}
        label={t('signup.resendVerification')}
        sentText={t('verification.codeSent')}
        onSent={() => {
          clearFailure();
          setCode('');
        }}
      />
      <AuthCardFooter
        question={t('verification.alreadyVerified')}
        to="/login"
        next={product ? setUpPath(product) : undefined}
        label={t('common.logIn')}
      />
    </>
  );
}
