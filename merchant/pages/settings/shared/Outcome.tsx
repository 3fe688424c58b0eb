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
 * Result of the last action on a page. The result of the page's form is shown beside its buttons. Errors of a row's
 * button are shown below the rows, so that these don't move: the next click would hit another row.
 */
export function useOutcome(): Outcome & { inForm: Outcome; rowFailure: ReactNode } {
  const [result, setResult] = useState<Result | null>(null);
  const [rowFailure, setRowFailure] = useState<unknown>(null);
  function showResult(next: Result) {
    setResult(next);
    setRowFailure(null);
  }
  const success = result?.success && <Success result={result} isHidden={rowFailure !== null} />;
  return {
    succeed: (text) => showResult({ success: text, isInForm: false }),
    fail: setRowFailure,
    alert: !result?.isInForm && success,
    rowFailure: <FailureAlert error={rowFailure} />,
    inForm: {
      succeed: (text) => showResult({ success: text, isInForm: true }),
      fail: (error) => showResult({ error, isInForm: true }),
      alert: result?.isInForm && (
        <>
          <FailureAlert error={result.error} />
          {success}
        </>
      ),
    },
  };
}

/** If the message is above the visible area, as on phones, a notification shows it without scrolling. */
function Success({ result, isHidden }: { result: Result; isHidden: boolean }) {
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
      // Keeps its space, or the rows would move.
      style={{ visibility: isHidden ? 'hidden' : undefined }}
    >
      {result.success}
    </Alert>
  );
}
