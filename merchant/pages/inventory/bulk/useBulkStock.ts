import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { useLastPress } from '../../../../common/session/useLastPress';
import { usePersistedState } from '../../../../common/session/usePersistedState';
import {
  type BulkCountResult,
  type BulkTransferResult,
  bulkStockChanges,
} from '../../../api/stock/bulkStock';
import { parseCountRows, parseTransferRows } from '../shared/pastedRows';

type Answer = BulkCountResult | BulkTransferResult;

const NO_LINES = {
  mode: 'count' as 'count' | 'transfer',
  text: '',
  reason: '',
  note: '',
  from: null as number | null,
  to: null as number | null,
};
const NO_OUTCOME = {
  refused: { error: null as unknown, text: '' },
  done: '',
  preview: null as Answer | null,
};

/** State of the bulk count or transfer. It belongs to the page, so that it survives switching tabs. */
export function useBulkStock() {
  const { t } = useTranslation();
  const name = 'bulk stock';
  const [typed, setTyped] = usePersistedState(name, NO_LINES);
  const [outcome, setOutcome] = useState(NO_OUTCOME);
  const { mode, text, reason, note, from, to } = typed;
  const isCount = mode === 'count';
  const countRows = useMemo(() => (isCount ? parseCountRows(text) : []), [isCount, text]);
  const transferRows = useMemo(() => (isCount ? [] : parseTransferRows(text)), [isCount, text]);

  const set = (changes: Partial<typeof NO_LINES>) => setTyped((now) => ({ ...now, ...changes }));
  function finish(answer: Answer) {
    // A dry run also returns `written` if the list was already saved by a request whose response was lost.
    if (!answer.written) return setOutcome({ ...NO_OUTCOME, preview: answer });
    const done = isCount ? 'inventory.bulk.doneCount' : 'inventory.bulk.doneTransfer';
    setOutcome({ ...NO_OUTCOME, done: t(done, { count: answer.rows }) });
    set({ text: '' });
  }
  const onFailure = (error: unknown) => setOutcome({ ...NO_OUTCOME, refused: { error, text } });
  const count = useChange(bulkStockChanges.count, { onDone: finish, onFailure });
  const transfer = useChange(bulkStockChanges.transfer, {
    isForm: true,
    lastPress: useLastPress(() => name),
    onDone: finish,
    onFailure,
  });

  return {
    typed,
    set,
    setMode(chosen: typeof mode) {
      set({ mode: chosen });
      setOutcome(NO_OUTCOME);
    },
    setText(now: string) {
      set({ text: now });
      setOutcome((last) => ({ ...last, done: '', preview: null }));
    },
    outcome,
    isPending: count.isPending || transfer.isPending,
    isReady: isCount
      ? countRows.length > 0 && reason.trim() !== ''
      : transferRows.length > 0 && from !== null && to !== null && from !== to,
    press(dry_run: boolean) {
      if (isCount) return count.press({ rows: countRows, reason: reason.trim(), dry_run });
      if (from === null || to === null) return;
      transfer.press({
        from_warehouse_id: from,
        to_warehouse_id: to,
        ...(note.trim() && { note: note.trim() }),
        rows: transferRows,
        dry_run,
      });
    },
  };
}
