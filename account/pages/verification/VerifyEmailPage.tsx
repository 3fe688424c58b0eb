import { Alert, Button, Text } from '@mantine/core';
import { useState } from 'react';
import { Link, Navigate, useNavigate, useSearchParams } from 'react-router';
import { isRefusal } from '../../../common/calls/sendOnce';
import { failureText } from '../../../common/failures/failureText';
import { useRedemption } from '../../../common/session/HandoffRoutes';
import { type VerifiedEmail, verifyEmailToken } from '../../api/emailVerification';
import { isSignupProduct } from '../../api/signUp';
import { useAuth } from '../../frame/AuthProvider';
import { useTexts } from '../../frame/i18n';
import { AuthCard } from '../../shared/layout/AuthCard';
import { setUpPath } from '../../shared/products/setUpPath';
import { WorkspaceForm } from '../../shared/WorkspaceForm';
import { CodeForm } from './CodeForm';

export default function VerifyEmailPage() {
  const t = useTexts();
  const navigate = useNavigate();
  const { refresh, email, emailVerified } = useAuth();
  const [query] = useSearchParams();
  const token = query.get('token') || null;
  const requestedProduct = query.get('product');
  const product = isSignupProduct(requestedProduct) ? requestedProduct : null;
  /** Verified already, such as after a reload or Back: the service would send no further code. */
  const [wasVerified] = useState(
    emailVerified === true && token === null && [null, email].includes(query.get('email')),
  );
  const [verified, setVerified] = useState<VerifiedEmail | null>(null);

  async function succeed(answer: VerifiedEmail) {
    // Verifying also signs in.
    await refresh();
    setVerified(answer);
    // Removes the used token and the e-mail address from the history.
    const search = answer.product ? `?product=${answer.product}` : '';
    void navigate({ search }, { replace: true });
  }
  const linkFailure = useRedemption(token, verifyEmailToken, succeed);
  const hasFailed = linkFailure !== null;

  if (wasVerified) return <Navigate to={product ? setUpPath(product) : '/'} replace />;
  return (
    <AuthCard title={t('verification.title')}>
      {verified ? (
        <Verified {...verified} />
      ) : token && !hasFailed ? (
        <Text c="dimmed">{t('verification.verifyingLink')}</Text>
      ) : (
        <CodeForm
          email={query.get('email') ?? ''}
          product={product}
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
