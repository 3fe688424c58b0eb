import { useFocusReturn } from '@mantine/hooks';
import { useCallback, useState } from 'react';

/**
 * A dialog about one of several records. Every opening gives it a key of its own, so it begins anew; the record stays
 * while the dialog fades. With `rows` it is always the newest reading, which a form needs where others change it too.
 */
export function useDialogFor<Row>(rows: readonly (Row & { id: number })[] = []) {
  const [state, setState] = useState<{ row: Row; turn: number; opened: boolean }>();
  const opened = state?.opened ?? false;
  // A dialog that is drawn only now does not know where the keyboard was.
  useFocusReturn({ opened });
  const row = state && (rows.find(({ id }) => id === (state.row as { id?: number }).id) ?? state.row);
  return {
    open: useCallback(
      (next: Row) => setState((last) => ({ row: next, turn: last ? last.turn + 1 : 0, opened: true })),
      [],
    ),
    onClose: useCallback(() => setState((last) => last && { ...last, opened: false }), []),
    // The first opening shows the form that stood there closed, with what was typed before a reload.
    key: state?.turn ?? 0,
    ...({ opened, row } as { opened: true; row: Row } | { opened: false; row: Row | undefined }),
  };
}

export type DialogFor<Row> = ReturnType<typeof useDialogFor<Row>>;
