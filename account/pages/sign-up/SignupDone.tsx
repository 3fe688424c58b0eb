import { Alert, Button } from '@mantine/core';
import { Link } from 'react-router';
import type { SignupProduct } from '../../api/signUp';
import { useTexts } from '../../frame/i18n';
import { ResendVerification } from '../../shared/ResendVerification';
import { verificationPath } from '../../shared/verificationPath';

interface SignupDoneProps {
  email: string;
  product: SignupProduct | null;
  mailSent: boolean;
}

export function SignupDone({ email, product, mailSent }: SignupDoneProps) {
  const t = useTexts();
  const destination = t(product ? `signup.${product}Title` : 'signup.destinationAccount');
  return (
    <>
      <Alert color={mailSent ? 'green' : 'orange'}>
        {mailSent ? t('signup.checkInbox', { destination }) : t('signup.emailSendFailed')}
      </Alert>
      <Button component={Link} to={verificationPath(email, product)} variant="filled" fullWidth>
        {t('signup.enterVerificationCode')}
      </Button>
      <ResendVerification
        email={email}
        product={product ?? undefined}
        label={t('signup.resendVerification')}
        sentText={t('signup.resendGeneric')}
      />
    </>
  );
}
