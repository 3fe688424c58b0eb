import type { BudgetVsActualRow } from '../../api/treasury/budgets';

/** The parts of a bar in percent: spent, ordered and over budget. Without a budget, everything is over budget. */
export function spentShares({ budgeted, actual, committed }: BudgetVsActualRow) {
  const [budget, spent, ordered] = [budgeted, actual, committed].map((amount) => Math.max(0, Number(amount)));
  const whole = Math.max(budget ?? 0, (spent ?? 0) + (ordered ?? 0)) || 1;
  const within = Math.min(spent ?? 0, budget ?? 0);
  const orderedWithin = Math.min(ordered ?? 0, (budget ?? 0) - within);
  const exceeding = (spent ?? 0) + (ordered ?? 0) - within - orderedWithin;
  const share = (part: number) => Math.round((part / whole) * 1000) / 10;
  return { spent: share(within), ordered: share(orderedWithin), over: share(exceeding) };
}
