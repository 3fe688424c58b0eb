/*
 * Serves the routes for monthly budgets, cost centers and the allocation of journal entries to
 * those centers. Budget lines are set one at a time or imported from a CSV file in two calls,
 * where the commit refers to an earlier preview by its id. Budgets and cost centers belong to the
 * books of one company, but ids of cost centers are drawn from the tenant's store. Allocation
 * reads the cost centers to validate the request before it books anything.
 */
import { z } from 'zod';
import { int } from '../../core/fields';
import { findInTenant } from '../../erp/books';
import {
  budgetLines,
  budgetRecord,
  budgetVsActual,
  commitBudget,
  previewBudget,
  setBudget,
} from '../../erp/budgets';
import { costCenters } from '../../erp/costCenters';
import { allocate, entryOf } from '../../erp/entries';
import { forCompany, id, inCompany, nonEmptyText } from '../../erp/fields';
import { docNo } from '../../erp/journal';
import { moneyField } from '../../erp/money';
import { badFields } from '../../erp/refusals';
import { erp } from '../../services';

/** Budgets by month and category, and cost centers. */

const permission = 'budget.manage';
const periodQuery = { ...inCompany, period_id: int };

export default [
  erp.get('/bud/lines/', { query: periodQuery }, ({ booksOf, query }) => {
    const books = booksOf(query.company_id);
    // The lines of all periods are kept in one list, so they are narrowed to the requested period
    // here. A period without a budget gives an empty list.
    return books
      .get(budgetLines)
      .filter(({ period_id }) => period_id === query.period_id)
      .map((line) => budgetRecord(books, line));
  }),

  erp.get('/bud/budget-vs-actual/', { query: periodQuery }, ({ booksOf, query }) => ({
    rows: budgetVsActual(booksOf(query.company_id), query.period_id),
  })),

  erp.get('/cst/cost-centers/', { query: inCompany }, ({ booksOf, query }) =>
    booksOf(query.company_id).get(costCenters),
  ),

  erp.post(
    '/bud/lines/',
    { permission, body: { ...forCompany, period_id: id, category_id: id, amount: moneyField } },
    ({ booksOf, body: { company_id, ...line } }) => {
      const books = booksOf(company_id);
      // What is left of the body after taking out company_id is the budget line itself. The answer
      // is built from the line that setBudget returns.
      return budgetRecord(books, setBudget(books, line));
    },
  ),

  erp.post(
    '/bud/import/preview',
    { permission, form: true, body: { company_id: int, period_id: int, file: z.instanceof(File) } },
    async ({ booksOf, body: { company_id, period_id, file } }) => {
      // Workbooks are binary, and reading one as text would give the preview nothing it could
      // parse. The test goes by the name's ending and ignores case, so "Plan.XLSX" is refused
      // before its content is read, while "plan.csv" passes.
      if (/\.xlsx?$/i.test(file.name)) {
        throw badFields({ file: 'Spreadsheets cannot be read here. Save the table as CSV.' });
      }
      return previewBudget(booksOf(company_id), period_id, await file.text());
    },
  ),

  erp.post(
    '/bud/import/commit',
    { permission, body: { ...forCompany, period_id: id, preview_id: id, mode: z.literal('valid_only') } },
    ({ booksOf, body }) => ({
      created_count: commitBudget(booksOf(body.company_id), body.period_id, body.preview_id),
      bad_rows: [],
    }),
  ),

  erp.post(
    '/cst/cost-centers/',
    {
      permission,
      body: {
        ...forCompany,
        code: nonEmptyText,
        name: nonEmptyText,
        note: nonEmptyText.optional(),
        active: z.boolean(),
      },
    },
    ({ tenant, booksOf, body: { company_id, note = null, ...fields } }) => {
      // This is the list held in the books and not a copy, so the push below is what stores the
      // new center.
      const all = booksOf(company_id).get(costCenters);
      // Codes are unique within a company. The comparison is exact, so "A1" and "a1" are different
      // codes, and inactive centers still occupy theirs.
      if (all.some(({ code }) => code === fields.code)) {
        throw badFields({ code: `There is a cost center ${fields.code} already.` });
      }
      // The id comes from the tenant's store, not from the company's books, so two companies never
      // share one. The patch route relies on this: it receives no company_id and finds the center
      // by its id alone.
      const center = { id: tenant.store.next('cost-center'), ...fields, note };
      all.push(center);
      return center;
    },
  ),

  erp.patch(
    '/cst/cost-centers/:id/',
    {
      permission,
      body: {
        code: nonEmptyText.optional(),
        name: nonEmptyText.optional(),
        note: z.string().nullable().optional(),
        active: z.boolean().optional(),
      },
    },
    ({ id: centerId, body, ...caller }) =>
      Object.assign(findInTenant(caller, costCenters, centerId).record, body),
  ),

  erp.post(
    '/cst/allocate',
    {
      permission: ['journal.manual', 'budget.manage'],
      body: {
        ...forCompany,
        source_entry_id: id,
        method: z.enum(['equal', 'ratio']),
        cost_center_ids: z.array(id).min(1),
      },
    },
    ({ booksOf, user, body }) => {
      const books = booksOf(body.company_id);
      const centerIds = new Set(books.get(costCenters).map((center) => center.id));
      // One unknown id refuses the whole request before anything is booked. Centers of the
      // tenant's other companies count as unknown too, since the set holds only this company's.
      if (!body.cost_center_ids.every((center) => centerIds.has(center))) {
        throw badFields({ cost_center_ids: 'Choose cost centers of this company.' });
      }
      // The request has no weights, so every method allocates equal parts.
      const shares = body.cost_center_ids.map((cost_center_id) => ({ cost_center_id, weight: 1 }));
      const entry = entryOf(books, body.source_entry_id);
      // Each center enters with weight 1, so with three centers each one stands for a third. The
      // number returned is that of the entry allocate creates, not of the source entry.
      return { doc_no: docNo(allocate(books, entry, shares, 'cost_center_allocation', { user })) };
    },
  ),
];
