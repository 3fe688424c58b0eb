/*
 * Shows a failed query's error as text with a button to try again. It holds no state: the caller
 * passes the error and decides what a retry does.
 */
import { Alert, Button } from '@mantine/core';
import IconAlertCircle from '@tabler/icons-react/icons/IconAlertCircle';
import { errorText } from '../frame/errorText';

interface QueryErrorAlertProps {
  error: unknown;
  onRetry(): void;
}

/** In the place of what could not be loaded. */
export function QueryErrorAlert({ error, onRetry }: QueryErrorAlertProps) {
  return (
    <Alert color="red" icon={<IconAlertCircle size={20} stroke={1.6} />} data-testid="query-error">
      <div>{errorText(error)}</div>
      <Button mt="sm" onClick={onRetry}>
        Retry
      </Button>
    </Alert>
  );
}
