import { Stack } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { storageKeyFor } from '../../../../../common/calls/owner';
import { readPersistedInput } from '../../../../../common/session/persistedPages';
import { usePersistedInput } from '../../../../../common/session/usePersistedInput';
import { approvalQueries } from '../../../../api/administration/approvals';
import {
  type PaymentRun,
  paymentRunApprovalThreshold,
  paymentRunQueries,
} from '../../../../api/purchases/paymentRuns';
import { PaymentForm } from './PaymentForm';
import classes from './PaymentsTab.module.css';
import { Proposal } from './Proposal';
import { RecentRuns } from './RecentRuns';
import { RunPanel } from './RunPanel';
import type { BillSelection, Tick } from './selection';
import { useRunSteps } from './useRunSteps';

const storageKey = () => storageKeyFor('ticked bills');

/** Pays due bills: the selected ones become a payment run, which may need approval. */
export function PaymentsTab() {
  const [dueBefore, setDueBefore] = useState('');
  const [ticks, setTicks] = useState<BillSelection>(
    () => new Map(readPersistedInput<[number, Tick][]>(storageKey())),
  );
  usePersistedInput(storageKey, () => (ticks.size > 0 ? [...ticks] : undefined));
  const [isPaying, setIsPaying] = useState(false);
  const proposal = useQuery({
    ...paymentRunQueries.proposals({ due_before: dueBefore }),
    placeholderData: keepPreviousData,
    // Missing vendor details may have been added in another tab.
    refetchOnWindowFocus: true,
  });
  const runs = useQuery(paymentRunQueries.list());
  const threshold = paymentRunApprovalThreshold(useQuery(approvalQueries.rules()).data ?? []);

  const [lastRun, setLastRun] = useState<{ run: PaymentRun; at: number }>();
  const showRun = (run: PaymentRun) => setLastRun({ run, at: Date.now() });
  const steps = useRunSteps(showRun);
  // The run of the last response is shown until the list is refetched.
  const isOlder = lastRun && runs.dataUpdatedAt > lastRun.at;
  const run = (isOlder && runs.data?.find(({ id }) => id === lastRun.run.id)) || lastRun?.run;

  return (
    <div className={classes.layout}>
      <div className={classes.bills} inert={isPaying}>
        <Proposal
          query={proposal}
          runs={runs.data ?? []}
          threshold={threshold}
          dueBefore={dueBefore}
          onDueBefore={setDueBefore}
          ticks={ticks}
          onSelect={setTicks}
        />
      </div>
      <div className={classes.pay}>
        <PaymentForm
          listed={proposal.isPlaceholderData ? undefined : proposal.data?.bills}
          ticks={ticks}
          onSelect={setTicks}
          threshold={threshold}
          onPending={setIsPaying}
          onRun={showRun}
        />
      </div>
      <Stack className={classes.runs}>
        {run && <RunPanel key={run.id} run={run} threshold={threshold} steps={steps} onRun={showRun} />}
        <RecentRuns query={runs} threshold={threshold} steps={steps} onShow={showRun} />
      </Stack>
    </div>
  );
}
