import { Alert } from '@mantine/core';
import { errorText } from './calls/errorText';

/** Stands where a failed query's content would. */
export function QueryErrorAlert({ error }: { error: unknown }) {
  return (
    <Alert color="red" data-testid="query-error">
      {errorText(error)}
    </Alert>
  );
}
