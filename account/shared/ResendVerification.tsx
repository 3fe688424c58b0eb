import { Alert, Button } from '@mantine/core';
import { useState } from 'react';
import { FailureAlert } from '../../common/failures/FailureAlert';
import { resendVerification } from '../api/emailVerification';
import { useActions } from './useActions';

interface ResendVerificationProps {
  email: string;
  product?: string | undefined;
  label: string;
  /** Must not reveal whether the address belongs to an account. */
  sentText: string;
  onSent?(): void;
}

export function ResendVerification({ email, product, label, sentText, onSent }: ResendVerificationProps) {
  const { busy, failure, run } = useActions();
  const [sent, setSent] = useState(false);

  function resend() {
    setSent(false);
    void run('resend', async () => {
      await resendVerification(email, product);
      setSent(true);
      onSent?.();
    });
  }

  return (
    <>
      <Button fullWidth loading={busy !== null} onClick={resend}>
        {label}
      </Button>
      {sent && <Alert color="blue">{sentText}</Alert>}
      <FailureAlert error={failure} />
    </>
  );
}
