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
import { forCompany, id, inCompany, words } from '../../erp/fields';
import { docNo } from '../../erp/journal';
import { moneyField } from '../../erp/money';
import { badFields } from '../../erp/refusals';
import { erp } from '../../services';

/** Budgets by month and category, and cost centers. */

const right = 'budget.manage';
const inPeriod = { ...inCompany, period_id: int };

export default [
  erp.get('/bud/lines/', { query: inPeriod }, ({ books, query }) => {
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

  erp.post(
    '/bud/lines/',
    { right, body: { ...forCompany, period_id: id, category_id: id, amount: moneyField } },
    ({ books, body: { company_id, ...line } }) => {
      const own = books(company_id);
      return budgetRecord(own, setBudget(own, line));
    },
  ),

  erp.post(
    '/bud/import/preview',
    { right, form: true, body: { company_id: int, period_id: int, file: z.instanceof(File) } },
    async ({ books, body: { company_id, period_id, file } }) => {
      if (/\.xlsx?$/i.test(file.name)) {
        throw badFields({ file: 'Spreadsheets cannot be read here. Save the table as CSV.' });
      }
      return previewBudget(books(company_id), period_id, await file.text());
    },
  ),

  erp.post(
    '/bud/import/commit',
    { right, body: { ...forCompany, period_id: id, preview_id: id, mode: z.literal('valid_only') } },
    ({ books, body }) => ({
      created_count: commitBudget(books(body.company_id), body.period_id, body.preview_id),
      bad_rows: [],
    }),
  ),

  erp.post(
    '/cst/cost-centers/',
    {
      right,
      body: { ...forCompany, code: words, name: words, note: words.optional(), active: z.boolean() },
    },
    ({ tenant, books, body: { company_id, note = null, ...given } }) => {
      const all = books(company_id).get(costCenters);
      if (all.some(({ code }) => code === given.code)) {
        throw badFields({ code: `There is a cost center ${given.code} already.` });
      }
      const center = { id: tenant.store.next('cost-center'), ...given, note };
      all.push(center);
      return center;
    },
  ),

  erp.patch(
    '/cst/cost-centers/:id/',
    {
      right,
      body: {
        code: words.optional(),
        name: words.optional(),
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
      right: ['journal.manual', 'budget.manage'],
      body: {
        ...forCompany,
        source_entry_id: id,
        method: z.enum(['equal', 'ratio']),
        cost_center_ids: z.array(id).min(1),
      },
    },
    ({ books, user, body }) => {
      const own = books(body.company_id);
      const known = new Set(own.get(costCenters).map((center) => center.id));
      if (!body.cost_center_ids.every((center) => known.has(center))) {
        throw badFields({ cost_center_ids: 'Choose cost centers of this company.' });
      }
      // The request has no weights, so every method allocates equal parts.
      const shares = body.cost_center_ids.map((cost_center_id) => ({ cost_center_id, weight: 1 }));
      const entry = entryOf(own, body.source_entry_id);
      return { doc_no: docNo(allocate(own, entry, shares, 'cost_center_allocation', { user })) };
    },
  ),
];
