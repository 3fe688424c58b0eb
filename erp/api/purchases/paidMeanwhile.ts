/** A selected bill that can't be paid as planned, because it has changed. */
export interface ChangedBill {
  bill_id: number;
  /** The amount that is still due; null if the bill isn't payable any more. */
  due: string | null;
  /** The run that will pay it once it is approved. */
  run_id: number | null;
}

export interface Due {
  bill_id: number;
  amount_due: string;
}
interface Run {
  id: number;
  status: string;
  applications: readonly { bill_id: number; amount: string }[];
}

const dueById = (bills: readonly Due[]) => new Map(bills.map((bill) => [bill.bill_id, bill.amount_due]));

/** The bills of a run that now have less due than the run would pay. */
export function billsPaidElsewhere({ applications }: Pick<Run, 'applications'>, bills: readonly Due[]) {
  const due = dueById(bills);
  return applications
    .filter(({ bill_id, amount }) => Number(due.get(bill_id) ?? 0) < Number(amount))
    .map(({ bill_id }) => bill_id);
}

/**
 * Runs that may still be posted, by the ids of their bills. `owed` lists everything that is due: it excludes runs
 * whose bills have been paid otherwise.
 */
export function pendingRuns(runs: readonly Run[], owed?: readonly Due[]): Map<number, number> {
  return new Map(
    runs
      .filter(({ status }) => status === 'pending_approval' || status === 'approved')
      .filter((run) => !owed || billsPaidElsewhere(run, owed).length === 0)
      .flatMap(({ id, applications }) => applications.map(({ bill_id }) => [bill_id, id] as const)),
  );
}

/**
 * Finds the bills that have changed since they were selected. `seen` holds the amounts due at that time: a different
 * amount means that the bill was paid or corrected meanwhile. Bills on hold are `owed`, but not `payable`.
 */
export function findChangedBills(
  seen: readonly Due[],
  latest: { payable: readonly Due[]; owed: readonly Due[]; runs: readonly Run[] },
): ChangedBill[] {
  const due = dueById(latest.payable);
  const waiting = pendingRuns(latest.runs, latest.owed);
  return seen
    .map(({ bill_id }) => ({
      bill_id,
      due: due.get(bill_id) ?? null,
      run_id: waiting.get(bill_id) ?? null,
    }))
    .filter(
      (bill, index) =>
        bill.run_id !== null || bill.due === null || Number(bill.due) !== Number(seen[index]?.amount_due),
    );
}
