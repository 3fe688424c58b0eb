import { notifications } from '@mantine/notifications';
import { useQueryClient } from '@tanstack/react-query';
import { useCallback, useRef, useState } from 'react';
import type { LastPress } from '../../../../common/calls/sendOnce';
import type { Change } from '../../../../common/office/calls/defineChange';
import { invalidateChanged } from '../../../../common/office/calls/sendChange';
import { toastFailure } from '../../../../common/office/toasts';
import { fingerprint } from '../../../../common/values/fingerprint';
import { bankChanges, type MatchStatus } from '../../../api/treasury/bank';
import { decideLine, type Workspace } from './statementRules';

export type Decision = 'match' | 'void' | 'ignore';

interface LineIds {
  lineId: number;
  /** Only for a match. */
  journalLineId?: number;
}

const DECISIONS: Record<Decision, { status: MatchStatus; color: string; message: string }> = {
  match: { status: 'matched', color: 'green', message: 'Match completed' },
  void: { status: 'unmatched', color: 'blue', message: 'Match voided — record retained' },
  ignore: { status: 'ignored', color: 'gray', message: 'Line ignored' },
};

/** Delay between the last decision and refetching the whole list, in milliseconds. */
const REFETCH_DELAY = 1000;

/**
 * Users decide on hundreds of lines in a row: each result is shown immediately, and the list of thousands is only
 * refetched after a pause.
 */
export function useLineDecisions(accountId: number, onDecided: (lineId: number, decision: Decision) => void) {
  const queryClient = useQueryClient();
  const [pending, setPending] = useState<Decision | null>(null);
  const isRunning = useRef(false);
  const lastPresses = useRef(new Map<string, LastPress>());
  const refetchTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const latest = useRef(onDecided);
  latest.current = onDecided;

  const decide = useCallback(
    async (decision: Decision, { lineId, journalLineId }: LineIds) => {
      if (isRunning.current) return;
      isRunning.current = true;
      setPending(decision);
      clearTimeout(refetchTimer.current);
      const line = { accountId, statement_line_id: lineId };
      const input = decision === 'match' ? { ...line, journal_line_id: journalLineId } : line;
      const { status, ...notice } = DECISIONS[decision];
      const change = {
        match: bankChanges.matchStatementLine,
        void: bankChanges.voidStatementMatch,
        ignore: bankChanges.ignoreStatementLine,
      }[decision] as Change<typeof input, unknown>;
      const name = `${decision} ${fingerprint(input)}`;
      const lastPress = lastPresses.current.get(name) ?? {};
      lastPresses.current.set(name, lastPress);
      try {
        await change.run(input, { lastPress });
        lastPresses.current.delete(name);
        const workspace = { queryKey: ['bank-statements', 'workspace', accountId] };
        // A pending refetch doesn't include this decision yet.
        await queryClient.cancelQueries(workspace);
        queryClient.setQueriesData<Workspace>(
          workspace,
          (workspace) => workspace && decideLine(workspace, lineId, status, journalLineId),
        );
        // The fixed id replaces the previous notification, so that they don't pile up.
        notifications.show({ id: decision, autoClose: 2000, ...notice });
        latest.current(lineId, decision);
      } catch (error) {
        toastFailure(error);
      }
      isRunning.current = false;
      setPending(null);
      refetchTimer.current = setTimeout(
        () => void invalidateChanged(queryClient, change, input),
        REFETCH_DELAY,
      );
    },
    [accountId, queryClient],
  );
  return { decide, pending };
}
