import { Alert, Button } from '@mantine/core';
import IconAlertCircle from '@tabler/icons-react/icons/IconAlertCircle';
import { useState } from 'react';
import { reloadPage } from '../loading/newBuild';
import { failureText, failureWords, MistypedError, NotLoadedError } from './failureText';

interface FailureAlertProps {
  /** What went wrong, or a sentence about it. Nothing shows while there is none. */
  error: unknown;
  /** For what could not be loaded. What could not be sent is sent again by its own button. */
  onRetry?: (() => unknown) | undefined;
  title?: string | undefined;
  /** Gives the alert a button that closes it. */
  onClose?: (() => void) | undefined;
  testId?: string | undefined;
}

/** Below the headers, which float over the page. */
const MARGIN = 'var(--reveal-margin, 84px)';
const reveal = (alert: HTMLElement | null) => alert?.scrollIntoView({ block: 'nearest' });

/**
 * Stands in the place of what could not be loaded, with "Retry", or beside the button of what could not be sent. The
 * latter comes into view by itself: on a phone that button may stand a screen away.
 */
export function FailureAlert({ error, onRetry, title, onClose, testId }: FailureAlertProps) {
  if (!error) return null;
  return (
    <Alert
      // A newer build is no failure.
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

/** The words and the way on, for places with a frame of their own. */
export const FailureContent = ({ error, onRetry }: Pick<FailureAlertProps, 'error' | 'onRetry'>) => (
  <>
    {typeof error === 'string' ? error : failureText(error)}
    {remedyFor(error) !== 'retry' ? (
      <PendingButton onPress={reloadPage}>{failureWords().reload}</PendingButton>
    ) : (
      onRetry &&
      !(error instanceof MistypedError) && (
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
