import { Alert, Anchor, Button, Group, PasswordInput, Stack, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { Link } from 'react-router';
import { POST_LOGIN_KEY } from '../../common/sharedKeys';
import { localStore } from '../../common/storage';
import { resendVerification } from '../api/emailVerification';
import { useAuth } from '../frame/AuthProvider';
import { asksToVerifyEmail, errorMessage } from '../frame/errorMessage';
import { useTexts } from '../frame/i18n';

export function PasswordStep({ onSecondFactor }: { onSecondFactor(preToken: string): void }) {
  const t = useTexts();
  const { login } = useAuth();
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  const [failure, setFailure] = useState<unknown>(null);
  const [submitting, setSubmitting] = useState(false);

  async function submit(event: FormEvent) {
    event.preventDefault();
    setFailure(null);
    setSubmitting(true);
    try {
      const { mfa_required, pre_token } = await login(email, password);
      if (!mfa_required) localStore.set(POST_LOGIN_KEY, '1');
      else if (pre_token) onSecondFactor(pre_token);
    } catch (error) {
      setFailure(error);
    }
    setSubmitting(false);
  }

  return (
    <form onSubmit={submit}>
      <Stack>
        {failure !== null && <Alert color="red">{errorMessage(failure)}</Alert>}
        <TextInput
          label={t('common.email')}
          type="email"
          name="email"
          autoComplete="username"
          required
          withAsterisk={false}
          autoFocus
          value={email}
          onChange={(event) => setEmail(event.currentTarget.value)}
        />
        <PasswordInput
          label={t('common.password')}
          name="password"
          autoComplete="current-password"
          required
          withAsterisk={false}
          value={password}
          onChange={(event) => setPassword(event.currentTarget.value)}
        />
        <Button type="submit" variant="filled" fullWidth loading={submitting}>
          {t('common.logIn')}
        </Button>
        {failure !== null && asksToVerifyEmail(failure) && <ResendVerification email={email} />}
        <Group justify="space-between">
          <Anchor component={Link} size="sm" fw={500} to="/forgot-password">
            {t('login.forgotPassword')}
          </Anchor>
          <Anchor component={Link} size="sm" fw={500} to="/signup">
            {t('login.signUp')}
          </Anchor>
        </Group>
      </Stack>
    </form>
  );
}

function ResendVerification({ email }: { email: string }) {
  const t = useTexts();
  const [notice, setNotice] = useState('');
  const [sending, setSending] = useState(false);

  async function resend() {
    setSending(true);
    setNotice(
      await resendVerification(email).then(
        () => t('signup.resendGeneric'),
        (error: unknown) => errorMessage(error),
      ),
    );
    setSending(false);
  }

  return (
    <>
      <Button variant="light" fullWidth loading={sending} onClick={resend}>
        {t('login.resendVerification')}
      </Button>
      {notice && <Alert>{notice}</Alert>}
    </>
  );
}
