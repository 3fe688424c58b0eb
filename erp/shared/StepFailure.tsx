import { useState } from 'react';
import { FailureAlert } from '../../common/failures/FailureAlert';

/** Why the last press of a record's buttons failed. What an earlier one said no longer holds by then. */
export function StepFailure({ steps }: { steps: readonly { isPending: boolean; error: unknown }[] }) {
  const [last, setLast] = useState(-1);
  const running = steps.findIndex(({ isPending }) => isPending);
  if (running >= 0 && running !== last) setLast(running);
  return <FailureAlert error={steps[last]?.error} />;
}
