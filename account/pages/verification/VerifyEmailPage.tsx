import { Alert, Button, Text } from '@mantine/core';
import { useState } from 'react';
import { Link, useSearchParams } from 'react-router';
import { failureText } from '../../../common/failureText';
import { useRedemption } from '../../../common/HandoffRoutes';
import { type VerifiedEmail, verifyEmailToken } from '../../api/emailVerification';
import { useAuth } from '../../frame/AuthProvider';
import { AuthCard } from '../../shared/layout/AuthCard';
import { WorkspaceForm } from '../../shared/WorkspaceForm';
import { CodeForm } from './CodeForm';

export default function VerifyEmailPage() {
  const { refresh } = useAuth();
  const [query] = useSearchParams();
  const token = query.get('token') || null;
  const [verified, setVerified] = useState<VerifiedEmail | null>(null);

  async function succeed(answer: VerifiedEmail) {
    // The service has signed the person in; the pages after this one have to know.
    await refresh();
    setVerified(answer);
  }
  const linkFailure = useRedemption(token, verifyEmailToken, succeed);

  return (
    <AuthCard title="Email verification">
      {verified ? (
        <Verified {...verified} />
      ) : token && linkFailure === null ? (
        <Text c="dimmed">Verifying your email...</Text>
      ) : (
        <CodeForm
          email={query.get('email') ?? ''}
          reason={
            token ? failureText(linkFailure) : 'Enter your email and the verification code from your inbox.'
          }
          onVerified={succeed}
        />
      )}
    </AuthCard>
  );
}

function Verified({ email, product }: VerifiedEmail) {
  return (
    <>
      <Alert color="green">
        Email {email} verified.{' '}
        {product ? `Continue to set up ${product}.` : 'You can now access your account.'}
        {product && <div>Selected product: {product}</div>}
      </Alert>
      {product ? (
        <WorkspaceForm product={product} />
      ) : (
        <Button component={Link} to="/" variant="filled" fullWidth>
          Go to account
        </Button>
      )}
    </>
  );
}
