import { Alert, Button, Stack, Text, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { POST_LOGIN_KEY } from '../../../common/sharedKeys';
import { localStore } from '../../../common/storage';
import { type VerifiedEmail, verifyEmailOtp } from '../../api/emailVerification';
import { errorMessageOr } from '../../frame/errorMessage';
import { OtherWay } from '../../shared/layout/AuthCard';
import { ResendVerification } from '../../shared/ResendVerification';

interface CodeFormProps {
  email: string;
  /** Why the person is asked for a code. */
  reason: string;
  onVerified(answer: VerifiedEmail): Promise<void>;
}

export function CodeForm({ email: knownEmail, reason, onVerified }: CodeFormProps) {
  const [email, setEmail] = useState(knownEmail);
  const [code, setCode] = useState('');
  const [message, setMessage] = useState(reason);
  const [checking, setChecking] = useState(false);

  async function submit(event: FormEvent) {
    event.preventDefault();
    if (!email || !code.trim()) {
      setMessage('Please enter your email and the verification code.');
      return;
    }
    setChecking(true);
    try {
      const answer = await verifyEmailOtp(email, code);
      localStore.set(POST_LOGIN_KEY, '1');
      await onVerified(answer);
    } catch (error) {
      setMessage(errorMessageOr(error, 'This verification code is invalid or has expired.'));
      setChecking(false);
    }
  }

  if (checking) return <Text c="dimmed">Verifying code...</Text>;
  return (
    <>
      <Alert color="red">{message}</Alert>
      <form onSubmit={submit}>
        <Stack>
          <TextInput
            label="Email"
            name="email"
            type="email"
            autoComplete="username"
            placeholder="Enter the email you signed up with"
            required
            value={email}
            onChange={(event) => setEmail(event.currentTarget.value)}
          />
          <TextInput
            label="Verification code"
            name="code"
            inputMode="numeric"
            autoComplete="one-time-code"
            placeholder="123456"
            maxLength={6}
            required
            autoFocus={email !== ''}
            value={code}
            onChange={(event) => setCode(event.currentTarget.value)}
          />
          <Button type="submit" variant="filled" fullWidth>
            Verify code
          </Button>
        </Stack>
      </form>
      <ResendVerification
        email={email}
        label="Resend verification email"
        sentText="If an unverified account exists, a new verification code has been sent."
      />
      <OtherWay question="Already verified?" to="/login" label="Log in" />
    </>
  );
}
