import { Alert, Button, Stack, Text, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { ExplainedError } from '../../../common/failureText';
import { POST_LOGIN_KEY } from '../../../common/sharedKeys';
import { localStore } from '../../../common/storage';
import { type VerifiedEmail, verifyEmailOtp } from '../../api/emailVerification';
import { OtherWay } from '../../shared/layout/AuthCard';
import { ResendVerification } from '../../shared/ResendVerification';
import { useActions } from '../../shared/useActions';

interface CodeFormProps {
  email: string;
  /** Why the person is asked for a code. */
  reason: string;
  onVerified(answer: VerifiedEmail): Promise<void>;
}

export function CodeForm({ email: knownEmail, reason, onVerified }: CodeFormProps) {
  const [email, setEmail] = useState(knownEmail);
  const [code, setCode] = useState('');
  const { busy, failure, run } = useActions(reason);

  function submit(event: FormEvent) {
    event.preventDefault();
    void run('verify', async () => {
      if (!email || !code.trim())
        throw new ExplainedError('Please enter your email and the verification code.');
      const answer = await verifyEmailOtp(email, code.trim());
      localStore.set(POST_LOGIN_KEY, '1');
      await onVerified(answer);
    });
  }

  if (busy !== null) return <Text c="dimmed">Verifying code...</Text>;
  return (
    <>
      <Alert color="red">{failure}</Alert>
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
