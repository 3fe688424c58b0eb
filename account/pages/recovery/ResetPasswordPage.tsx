import { Alert, Anchor, PasswordInput } from '@mantine/core';
import { useState } from 'react';
import { Link, useSearchParams } from 'react-router';
import { ExplainedError } from '../../../common/failures/failureText';
import { resetPassword } from '../../api/credentials';
import { useAuth } from '../../frame/AuthProvider';
import { AuthCard, AuthCardFooter } from '../../shared/layout/AuthCard';
import { SubmitForm } from '../../shared/SubmitForm';
import type { SendOnce } from '../../shared/useActions';

const NO_TOKEN = 'Missing reset token.';

export default function ResetPasswordPage() {
  const { refresh } = useAuth();
  const token = useSearchParams()[0].get('token');
  const [updated, setUpdated] = useState(false);

  async function submit(
    { password, confirmation }: Record<'password' | 'confirmation', string>,
    once: SendOnce,
  ) {
    if (password !== confirmation) throw new ExplainedError('Passwords do not match.');
    if (!token) throw new ExplainedError(NO_TOKEN);
    await once(resetPassword, { token, new_password: password });
    // A new password ends the existing sessions, maybe also this browser's.
    await refresh();
    setUpdated(true);
    return undefined;
  }

  return (
    <AuthCard title="Set new password" subtitle="Choose a new password for your account.">
      {updated ? (
        <Alert color="green">
          Password updated.{' '}
          <Anchor component={Link} to="/login" size="sm" fw={500}>
            Log in
          </Anchor>{' '}
          with your new password.
        </Alert>
      ) : (
        <>
          <SubmitForm
            firstFailure={token ? '' : NO_TOKEN}
            submitLabel="Update password"
            submitProps={{ variant: 'filled', fullWidth: true }}
            onSubmit={submit}
          >
            <PasswordInput
              label="New password"
              name="password"
              autoComplete="new-password"
              required
              autoFocus
            />
            <PasswordInput
              label="Confirm new password"
              name="confirmation"
              autoComplete="new-password"
              required
            />
          </SubmitForm>
          <AuthCardFooter question="Link no longer valid?" to="/forgot-password" label="Send reset link" />
        </>
      )}
    </AuthCard>
  );
}
