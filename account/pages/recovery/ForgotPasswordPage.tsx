import { Alert, TextInput } from '@mantine/core';
import { useState } from 'react';
import { requestPasswordReset } from '../../api/credentials';
import { AuthCard, AuthCardFooter } from '../../shared/layout/AuthCard';
import { SubmitForm } from '../../shared/SubmitForm';

export default function ForgotPasswordPage() {
  const [requested, setRequested] = useState(false);
  return (
    <AuthCard
      title="Reset password"
      subtitle="Enter your email and we'll send you a reset link if an account exists."
    >
      {requested ? (
        <Alert color="green">If an account exists for this email, a reset link has been sent.</Alert>
      ) : (
        <SubmitForm<'email'>
          submitLabel="Send reset link"
          submitProps={{ variant: 'filled', fullWidth: true }}
          onSubmit={async ({ email }) => {
            await requestPasswordReset(email);
            setRequested(true);
          }}
        >
          <TextInput label="Email" name="email" type="email" autoComplete="username" required autoFocus />
        </SubmitForm>
      )}
      <AuthCardFooter question="Remember your password?" to="/login" label="Log in" />
    </AuthCard>
  );
}
