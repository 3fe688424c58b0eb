import { useFocusReturn } from '@mantine/hooks';
import { useCallback, useState } from 'react';

/**
 * The state of a dialog for one of several records. Every opening has a new `key`, which resets the dialog; the record
 * stays while it fades out. With `rows` the record is always the latest, which a form needs if others may change it.
 */
export function useDialogFor<Row>(rows: readonly (Row & { id: number })[] = []) {
  const [state, setState] = useState<{ row: Row; turn: number; opened: boolean }>();
  const opened = state?.opened ?? false;
  // A dialog that is mounted open doesn't know where the focus was.
  useFocusReturn({ opened });
  const row = state && (rows.find(({ id }) => id === (state.row as { id?: number }).id) ?? state.row);
  return {
    open: useCallback(
      (next: Row) => setState((last) => ({ row: next, turn: last ? last.turn + 1 : 0, opened: true })),
      [],
    ),
    onClose: useCallback(() => setState((last) => last && { ...last, opened: false }), []),
    // The first opening keeps the closed dialog's key, whose form has restored what was typed before a reload.
    key: state?.turn ?? 0,
    ...({ opened, row } as { opened: true; row: Row } | { opened: false; row: Row | undefined }),
  };
}

export type DialogFor<Row> = ReturnType<typeof useDialogFor<Row>>;
