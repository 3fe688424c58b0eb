import { Alert } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import { useState } from 'react';
import { FailureAlert } from '../../../../common/FailureAlert';

interface Result {
  success?: string;
  error?: unknown;
}

/** What became of the last thing that was done on a page: each result takes the place of the one before. */
export function useOutcome() {
  const [result, setResult] = useState<Result>({});
  return {
    succeed: (success: string) => setResult({ success }),
    fail: (error: unknown) => setResult({ error }),
    alert: (
      <>
        <FailureAlert error={result.error} />
        {result.success && (
          <Alert color="teal" role="status" icon={<IconCheck size={20} stroke={1.6} />}>
            {result.success}
          </Alert>
        )}
      </>
    ),
  };
}
