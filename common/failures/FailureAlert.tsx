import { Alert, Button } from '@mantine/core';
import IconAlertCircle from '@tabler/icons-react/icons/IconAlertCircle';
import { useState } from 'react';
import { reloadPage } from '../loading/newBuild';
import { failureText, failureWords, InvalidInputError, NotLoadedError } from './failureText';

interface FailureAlertProps {
  /** An error or a message. Without one nothing is rendered. */
  error: unknown;
  /** Shows "Retry", for failed loading. A failed change is sent again by its own button. */
  onRetry?: (() => unknown) | undefined;
  title?: string | undefined;
  /** Gives the alert a button that closes it. */
  onClose?: (() => void) | undefined;
  testId?: string | undefined;
}

/** Leaves room for the sticky headers. */
const MARGIN = 'var(--reveal-margin, 84px)';
const reveal = (alert: HTMLElement | null) => alert?.scrollIntoView({ block: 'nearest' });

/**
 * Shown in place of what could not be loaded, with "Retry", or beside the button whose request has failed. The latter
 * scrolls into view: on a phone that button may be a screen away.
 */
export function FailureAlert({ error, onRetry, title, onClose, testId }: FailureAlertProps) {
  if (!error) return null;
  return (
    <Alert
      // That there is a newer build is not shown as an error.
      {...(remedyFor(error) === 'update' ? { color: 'yellow' } : { color: 'red', title })}
      icon={<IconAlertCircle size={20} stroke={1.6} />}
      withCloseButton={onClose !== undefined}
      closeButtonLabel="Close"
      onClose={onClose}
      ref={onRetry ? undefined : reveal}
      style={{ scrollMarginBlock: MARGIN }}
      data-testid={testId ?? (onRetry && 'query-error')}
      data-failed-press={onRetry ? undefined : true}
    >
      <FailureContent error={error} onRetry={onRetry} />
    </Alert>
  );
}

/** Only the message and the button, for places with a frame of their own. */
export const FailureContent = ({ error, onRetry }: Pick<FailureAlertProps, 'error' | 'onRetry'>) => (
  <>
    {typeof error === 'string' ? error : failureText(error)}
    {remedyFor(error) !== 'retry' ? (
      <PendingButton onPress={reloadPage}>{failureWords().reload}</PendingButton>
    ) : (
      onRetry &&
      !(error instanceof InvalidInputError) && (
        <PendingButton onPress={onRetry}>{failureWords().retry}</PendingButton>
      )
    )}
  </>
);

const remedyFor = (error: unknown) => (error instanceof NotLoadedError ? error.remedy : 'retry');

function PendingButton({ onPress, children }: { onPress(): unknown; children: string }) {
  const [busy, setBusy] = useState(false);
  async function press() {
    setBusy(true);
    try {
      await onPress();
    } finally {
      setBusy(false);
    }
  }
  return (
    <Button display="block" mt="sm" loading={busy} onClick={press}>
      {children}
    </Button>
  );
}
