import { notifications } from '@mantine/notifications';
import { useQueryClient } from '@tanstack/react-query';
import { useCallback, useRef, useState } from 'react';
import type { LastPress } from '../../../../common/calls/sendOnce';
import type { Change } from '../../../../common/office/calls/defineChange';
import { readAgain } from '../../../../common/office/calls/sendChange';
import { toastFailure } from '../../../../common/office/toasts';
import { fingerprint } from '../../../../common/values/fingerprint';
import { bankChanges, type MatchStatus } from '../../../api/treasury/bank';
import { decideLine, type Workspace } from './statementRules';

export type Decision = 'match' | 'void' | 'ignore';

interface Given {
  lineId: number;
  /** Only for a match. */
  journalLineId?: number;
}

const DECISIONS: Record<Decision, { status: MatchStatus; color: string; message: string }> = {
  match: { status: 'matched', color: 'green', message: 'Match completed' },
  void: { status: 'unmatched', color: 'blue', message: 'Match voided — record retained' },
  ignore: { status: 'ignored', color: 'gray', message: 'Line ignored' },
};

/** How long the hand has to rest before the whole list is read again, in milliseconds. */
const REST = 1000;

/**
 * Hundreds of lines are decided one after the other: each answer shows at once, and the list of thousands is only read
 * again when nobody has decided anything for a moment.
 */
export function useLineDecisions(accountId: number, onDecided: (lineId: number, decision: Decision) => void) {
  const queryClient = useQueryClient();
  const [pending, setPending] = useState<Decision | null>(null);
  const isRunning = useRef(false);
  const lastPresses = useRef(new Map<string, LastPress>());
  const reading = useRef<ReturnType<typeof setTimeout>>(undefined);
  const latest = useRef(onDecided);
  latest.current = onDecided;

  const decide = useCallback(
    async (decision: Decision, { lineId, journalLineId }: Given) => {
      if (isRunning.current) return;
      isRunning.current = true;
      setPending(decision);
      clearTimeout(reading.current);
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
        // A reading that is on its way does not know of this yet.
        await queryClient.cancelQueries(workspace);
        queryClient.setQueriesData<Workspace>(
          workspace,
          (known) => known && decideLine(known, lineId, status, journalLineId),
        );
        // Under one name, or a quick hand would leave a queue of them.
        notifications.show({ id: decision, autoClose: 2000, ...notice });
        latest.current(lineId, decision);
      } catch (error) {
        toastFailure(error);
      }
      isRunning.current = false;
      setPending(null);
      reading.current = setTimeout(() => void readAgain(queryClient, change, input), REST);
    },
    [accountId, queryClient],
  );
  return { decide, pending };
}
