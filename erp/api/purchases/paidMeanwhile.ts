/** A bill that must not be paid as somebody meant to. */
export interface ChangedBill {
  bill_id: number;
  /** What is left of it; null when it is no longer to be paid. */
  due: string | null;
  /** The run that pays it as soon as others have agreed. */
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

/** The bills of a run on which less is due by now than the run would pay. */
export function billsPaidElsewhere({ applications }: Pick<Run, 'applications'>, bills: readonly Due[]) {
  const due = dueById(bills);
  return applications
    .filter(({ bill_id, amount }) => Number(due.get(bill_id) ?? 0) < Number(amount))
    .map(({ bill_id }) => bill_id);
}

/**
 * Runs that somebody may still post, by the bills that they pay. `owed` is all that is due: a run whose bills are paid
 * already is never posted.
 */
export function waitingRuns(runs: readonly Run[], owed?: readonly Due[]): Map<number, number> {
  return new Map(
    runs
      .filter(({ status }) => status === 'pending_approval' || status === 'approved')
      .filter((run) => !owed || billsPaidElsewhere(run, owed).length === 0)
      .flatMap(({ id, applications }) => applications.map(({ bill_id }) => [bill_id, id] as const)),
  );
}

/**
 * What has become of bills since they were ticked. `seen` is what was due then, by bill: any other amount means that
 * somebody has paid or corrected the bill meanwhile. Bills on hold are `owed`, but not `payable`.
 */
export function findChangedBills(
  seen: readonly Due[],
  now: { payable: readonly Due[]; owed: readonly Due[]; runs: readonly Run[] },
): ChangedBill[] {
  const due = dueById(now.payable);
  const waiting = waitingRuns(now.runs, now.owed);
  return seen
    .map(({ bill_id }) => ({
      bill_id,
      due: due.get(bill_id) ?? null,
      run_id: waiting.get(bill_id) ?? null,
    }))
    .filter(
      (bill, place) =>
        bill.run_id !== null || bill.due === null || Number(bill.due) !== Number(seen[place]?.amount_due),
    );
}
