import { Anchor, Button, Group, PasswordInput, Stack, TextInput } from '@mantine/core';
import type { FormEvent } from 'react';
import { Link } from 'react-router';
import { localStore } from '../../../common/device/storage';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { asksToVerifyEmail } from '../../../common/session/accountFetch';
import { POST_LOGIN_KEY } from '../../../common/session/sharedKeys';
import { useAuth } from '../../frame/AuthProvider';
import { useTexts } from '../../frame/i18n';
import { ResendVerification } from '../../shared/ResendVerification';
import { useActions } from '../../shared/useActions';
import { verificationPath } from '../../shared/verificationPath';

interface Credentials {
  email: string;
  password: string;
}

interface PasswordStepProps {
  typed: Credentials;
  onType(typed: Credentials): void;
  onSecondFactor(preToken: string): void;
}

export function PasswordStep({ typed, onType, onSecondFactor }: PasswordStepProps) {
  const t = useTexts();
  const { login } = useAuth();
  const { busy, failure, run } = useActions();
  const { email, password } = typed;

  function submit(event: FormEvent) {
    event.preventDefault();
    void run('login', async () => {
      const { mfa_required, pre_token } = await login(email, password);
      if (!mfa_required) localStore.set(POST_LOGIN_KEY, '1');
      else if (pre_token) onSecondFactor(pre_token);
    });
  }

  return (
    <form onSubmit={submit}>
      <Stack>
        <FailureAlert error={failure} />
        <TextInput
          label={t('common.email')}
          type="email"
          name="email"
          autoComplete="username"
          required
          autoFocus
          value={email}
          onChange={(event) => onType({ ...typed, email: event.currentTarget.value })}
        />
        <PasswordInput
          label={t('common.password')}
          name="password"
          autoComplete="current-password"
          required
          value={password}
          onChange={(event) => onType({ ...typed, password: event.currentTarget.value })}
        />
        <Button type="submit" variant="filled" fullWidth loading={busy !== null}>
          {t('common.logIn')}
        </Button>
        {asksToVerifyEmail(failure) && (
          <>
            <ResendVerification
              email={email}
              label={t('login.resendVerification')}
              sentText={t('signup.resendGeneric')}
            />
            <Button component={Link} to={verificationPath(email)} fullWidth>
              {t('signup.enterVerificationCode')}
            </Button>
          </>
        )}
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
