import { Alert } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { showSuccessToast } from '../../../../common/office/toasts';

interface Result {
  success?: string;
  error?: unknown;
  isInForm: boolean;
}

export interface Outcome {
  succeed(text: string): void;
  fail(error: unknown): void;
  alert: ReactNode;
}

/**
 * What became of the last thing that was done on a page: each result takes the place of the one before. That of the page's
 * form stands beside its buttons. Why a row's button has failed stands below the rows, which stay where they are: another
 * try would hit the next one.
 */
export function useOutcome(): Outcome & { inForm: Outcome; rowFailure: ReactNode } {
  const [result, setResult] = useState<Result | null>(null);
  const [rowFailure, setRowFailure] = useState<unknown>(null);
  function tell(next: Result) {
    setResult(next);
    setRowFailure(null);
  }
  const success = result?.success && <Success result={result} isOver={rowFailure !== null} />;
  return {
    succeed: (text) => tell({ success: text, isInForm: false }),
    fail: setRowFailure,
    alert: !result?.isInForm && success,
    rowFailure: <FailureAlert error={rowFailure} />,
    inForm: {
      succeed: (text) => tell({ success: text, isInForm: true }),
      fail: (error) => tell({ error, isInForm: true }),
      alert: result?.isInForm && (
        <>
          <FailureAlert error={result.error} />
          {success}
        </>
      ),
    },
  };
}

/** On the phone the button stands a screen or two below: who pressed it reads a notice there, and keeps their place. */
function Success({ result, isOver }: { result: Result; isOver: boolean }) {
  const box = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const isAbove = box.current && box.current.getBoundingClientRect().bottom < 0;
    if (isAbove && result.success) showSuccessToast(result.success);
  }, [result]);
  return (
    <Alert
      ref={box}
      color="teal"
      role="status"
      icon={<IconCheck size={20} stroke={1.6} />}
      // Its room stays, or the rows would move.
      style={{ visibility: isOver ? 'hidden' : undefined }}
    >
      {result.success}
    </Alert>
  );
}
