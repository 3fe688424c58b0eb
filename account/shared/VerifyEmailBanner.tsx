import { Alert, Button, Group, Text } from '@mantine/core';
import { useLayoutEffect, useRef, useState } from 'react';
import { useLocation } from 'react-router';
import { resendVerification } from '../api/emailVerification';
import { useAuth } from '../frame/AuthProvider';
import { useActions } from './useActions';
import classes from './VerifyEmailBanner.module.css';

/** Shown above every page until the address is verified or the banner is closed. */
export function VerifyEmailBanner() {
  const { email } = useAuth();
  const [closed, setClosed] = useState(false);
  const [sent, setSent] = useState(false);
  const { busy, failure, run } = useActions();
  // The verification page shows this message itself.
  const hidden = useLocation().pathname === '/verify-email' || closed;
  const banner = useBannerHeight(hidden);

  const resend = () =>
    run('resend', async () => {
      if (!email) return;
      await resendVerification(email);
      setSent(true);
    });

  if (hidden) return null;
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
          <Button size="xs" loading={busy !== null} onClick={resend}>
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

/** Sets `--banner-height`, by which the sticky header is moved down. */
function useBannerHeight(hidden: boolean) {
  const banner = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (hidden || !banner.current) return;
    const { style } = document.documentElement;
    const observer = new ResizeObserver(([entry]) =>
      style.setProperty('--banner-height', `${entry?.borderBoxSize[0]?.blockSize ?? 0}px`),
    );
    observer.observe(banner.current);
    return () => {
      observer.disconnect();
      style.removeProperty('--banner-height');
    };
  }, [hidden]);
  return banner;
}
