import { Alert, Button } from '@mantine/core';
import IconRefresh from '@tabler/icons-react/icons/IconRefresh';
import { errorText } from './calls/errorText';
import { useSay } from './words';

interface FailureLineProps {
  /** Nothing shows while there is none. */
  error: unknown;
  /** For what was to be loaded; what was to be sent has its own button. */
  onRetry?: (() => void) | undefined;
}

/** A red line in the place of what could not be loaded, or beside the button of what could not be sent. */
export function FailureLine({ error, onRetry }: FailureLineProps) {
  const say = useSay();
  if (!error) return null;
  return (
    <Alert color="red" role="alert" data-testid="query-error">
      {typeof error === 'string' ? error : errorText(error)}
      {onRetry && (
        <Button
          size="xs"
          variant="subtle"
          color="red"
          ms="xs"
          leftSection={<IconRefresh size={16} stroke={1.6} />}
          onClick={onRetry}
        >
          {say('retry')}
        </Button>
      )}
    </Alert>
  );
}
