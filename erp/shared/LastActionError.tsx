import { useState } from 'react';
import { FailureAlert } from '../../common/failures/FailureAlert';

/** The error of the last action on a record. Errors of earlier actions are outdated. */
export function LastActionError({ steps }: { steps: readonly { isPending: boolean; error: unknown }[] }) {
  const [last, setLast] = useState(-1);
  const running = steps.findIndex(({ isPending }) => isPending);
  if (running >= 0 && running !== last) setLast(running);
  return <FailureAlert error={steps[last]?.error} />;
}
