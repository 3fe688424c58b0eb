/*
 * Serves read requests for a company's budget lines, its budget compared with actual figures, and
 * its cost centers. Each handler opens the books of the company in the query first; the two budget
 * routes also need a period.
 */
import { int } from '../core/fields';
import { budgetLines, budgetRecord, budgetVsActual } from '../erp/budgets';
import { costCenters } from '../erp/costCenters';
import { inCompany } from '../erp/fields';
import { erp } from '../services';

/** Budgets by month and category, and cost centers. */

const inPeriod = { ...inCompany, period_id: int };

export default [
  erp.get('/bud/lines/', { query: inPeriod }, ({ books, query }) => {
    // Kept in a constant because budgetRecord needs the same books that the line came from.
    const own = books(query.company_id);
    return own
      .get(budgetLines)
      .filter(({ period_id }) => period_id === query.period_id)
      .map((line) => budgetRecord(own, line));
  }),

  erp.get('/bud/budget-vs-actual/', { query: inPeriod }, ({ books, query }) => ({
    rows: budgetVsActual(books(query.company_id), query.period_id),
  })),

  erp.get('/cst/cost-centers/', { query: inCompany }, ({ books, query }) =>
    books(query.company_id).get(costCenters),
  ),
];
