import { Alert, Button, Group, Text } from '@mantine/core';
import { useLayoutEffect, useRef, useState } from 'react';
import { resendVerification } from '../../api/emailVerification';
import { useAuth } from '../../frame/AuthProvider';
import { errorMessage } from '../../frame/errorMessage';
import classes from './VerifyEmailBanner.module.css';

/** Stays above every page until the address is verified or the person closes it. */
export default function VerifyEmailBanner() {
  const { email } = useAuth();
  const [closed, setClosed] = useState(false);
  const [sent, setSent] = useState(false);
  const [sending, setSending] = useState(false);
  const [failure, setFailure] = useState('');
  const banner = useHeaderBelow(closed);

  async function resend() {
    if (!email) return;
    setFailure('');
    setSending(true);
    try {
      await resendVerification(email);
      setSent(true);
    } catch (error) {
      setFailure(errorMessage(error));
    }
    setSending(false);
  }

  if (closed) return null;
  return (
    <Alert
      ref={banner}
      color="yellow"
      radius={0}
      withCloseButton
      closeButtonLabel="Close"
      onClose={() => setClosed(true)}
      className={classes.banner}
    >
      <Group gap="sm">
        <Text>
          {sent
            ? 'A new verification link and code have been sent — check your inbox.'
            : 'Please verify your email to keep full access to your account.'}
        </Text>
        {!sent && (
          <Button size="xs" loading={sending} onClick={resend}>
            Resend verification email
          </Button>
        )}
      </Group>
      {failure && (
        <Text size="xs" c="red" role="alert">
          {failure}
        </Text>
      )}
    </Alert>
  );
}

/** The page's header floats; it has to know how far down the banner reaches. */
function useHeaderBelow(closed: boolean) {
  const banner = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (closed || !banner.current) return;
    const { style } = document.documentElement;
    const observer = new ResizeObserver(([entry]) =>
      style.setProperty('--banner-height', `${entry?.borderBoxSize[0]?.blockSize ?? 0}px`),
    );
    observer.observe(banner.current);
    return () => {
      observer.disconnect();
      style.removeProperty('--banner-height');
    };
  }, [closed]);
  return banner;
}
