import { Alert, Button, Text } from '@mantine/core';
import { useState } from 'react';
import { Link, useSearchParams } from 'react-router';
import { failureText } from '../../../common/failureText';
import { isRefusal } from '../../../common/sendOnce';
import { useRedemption } from '../../../common/session/HandoffRoutes';
import { type VerifiedEmail, verifyEmailToken } from '../../api/emailVerification';
import { isSignupProduct } from '../../api/signUp';
import { useAuth } from '../../frame/AuthProvider';
import { useTexts } from '../../frame/i18n';
import { AuthCard } from '../../shared/layout/AuthCard';
import { WorkspaceForm } from '../../shared/WorkspaceForm';
import { CodeForm } from './CodeForm';

export default function VerifyEmailPage() {
  const t = useTexts();
  const { refresh } = useAuth();
  const [query] = useSearchParams();
  const token = query.get('token') || null;
  const product = query.get('product');
  const [verified, setVerified] = useState<VerifiedEmail | null>(null);

  async function succeed(answer: VerifiedEmail) {
    // The service has signed the person in; the pages after this one have to know.
    await refresh();
    setVerified(answer);
  }
  const linkFailure = useRedemption(token, verifyEmailToken, succeed);
  const hasFailed = linkFailure !== null;

  return (
    <AuthCard title={t('verification.title')}>
      {verified ? (
        <Verified {...verified} />
      ) : token && !hasFailed ? (
        <Text c="dimmed">{t('verification.verifyingLink')}</Text>
      ) : (
        <CodeForm
          email={query.get('email') ?? ''}
          product={isSignupProduct(product) ? product : null}
          linkFailure={hasFailed ? failureText(linkFailure) : ''}
          wasUnanswered={hasFailed && !isRefusal(linkFailure)}
          onVerified={succeed}
        />
      )}
    </AuthCard>
  );
}

function Verified({ email, product }: VerifiedEmail) {
  const t = useTexts();
  return (
    <>
      <Alert color="green">
        {t('verification.verified', { email })}{' '}
        {product ? t('verification.setUpNext', { product }) : t('verification.useAccount')}
        {product && <div>{t('verification.selectedProduct', { product })}</div>}
      </Alert>
      {product ? (
        <WorkspaceForm product={product} />
      ) : (
        <Button component={Link} to="/" variant="filled" fullWidth>
          {t('verification.goToAccount')}
        </Button>
      )}
    </>
  );
}
