import { useState } from 'react';

/**
 * A dialog about one of several records. Every opening gives it a key of its own, so it begins anew; the record stays
 * while the dialog fades.
 */
export function useDialogFor<Row>() {
  const [state, setState] = useState<{ row: Row; turn: number; opened: boolean }>();
  return {
    open: (row: Row) => setState((last) => ({ row, turn: (last?.turn ?? 0) + 1, opened: true })),
    key: state?.turn,
    row: state?.row,
    opened: state?.opened ?? false,
    onClose: () => setState((last) => last && { ...last, opened: false }),
  };
}
