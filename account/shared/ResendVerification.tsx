import { Alert, Button } from '@mantine/core';
import { useState } from 'react';
import { resendVerification } from '../api/emailVerification';
import { errorMessage } from '../frame/errorMessage';

interface ResendVerificationProps {
  email: string;
  product?: string | undefined;
  label: string;
  /** The same whether or not the address belongs to an account. */
  sentText: string;
}

export function ResendVerification({ email, product, label, sentText }: ResendVerificationProps) {
  const [notice, setNotice] = useState('');
  const [sending, setSending] = useState(false);

  async function resend() {
    setSending(true);
    setNotice(await resendVerification(email, product).then(() => sentText, errorMessage));
    setSending(false);
  }

  return (
    <>
      <Button fullWidth loading={sending} onClick={resend}>
        {label}
      </Button>
      {notice && <Alert color="blue">{notice}</Alert>}
    </>
  );
}
