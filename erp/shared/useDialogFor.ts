import { useState } from 'react';

/**
 * A dialog about one of several records. Every opening gives it a key of its own, so it begins anew; the record stays
 * while the dialog fades. With `rows` it is always the newest reading, which a form needs where others change it too.
 */
export function useDialogFor<Row>(rows: readonly (Row & { id: number })[] = []) {
  const [state, setState] = useState<{ row: Row; turn: number; opened: boolean }>();
  return {
    open: (row: Row) => setState((last) => ({ row, turn: last ? last.turn + 1 : 0, opened: true })),
    // The first opening shows the form that stood there closed, with what was typed before a reload.
    key: state?.turn ?? 0,
    row: state && (rows.find(({ id }) => id === (state.row as { id?: number }).id) ?? state.row),
    opened: state?.opened ?? false,
    onClose: () => setState((last) => last && { ...last, opened: false }),
  };
}
