import { expect, test } from 'vitest';
import type { BudgetVsActualRow } from '../../api/treasury/budgets';
import { spentShares } from './spentShares';

test.each([
  ['100', '25', '25', [25, 25, 0]],
  ['100', '100', '0', [100, 0, 0]],
  // The whole bar stands for 125, so the budget only takes 80 % of it.
  ['100', '80', '45', [64, 16, 20]],
  ['100', '150', '50', [50, 0, 50]],
  ['0', '30', '0', [0, 0, 100]],
  ['0', '0', '0', [0, 0, 0]],
])('shares of a budget of %s with %s spent and %s committed', (budgeted, actual, committed, shares) => {
  const row = { budgeted, actual, committed } as BudgetVsActualRow;
  expect(Object.values(spentShares(row))).toEqual(shares);
});
