import { z } from 'zod';
import { int } from '../../core/fields';
import { Refusal } from '../../core/refusal';
import { checklistOf, isComplete } from '../../erp/close';
import { forCompany, inCompany, nonEmptyText } from '../../erp/fields';
import {
  addFiscalYear,
  type FiscalYear,
  fiscalYears,
  periodOf,
  periodsOf,
  startedPeriodOf,
} from '../../erp/periods';
import { userHasErpPermission } from '../../erp/tenants';
import { erp } from '../../services';

/** Fiscal years, and closing their months. Permissions are checked before the month is looked up. */

const record = (year: FiscalYear) => ({
  ...year,
  status: year.periods.every(({ status }) => status === 'closed' || status === 'locked') ? 'closed' : 'open',
});

export default [
  erp.get('/fiscal/years', { query: inCompany }, ({ booksOf, query }) =>
    booksOf(query.company_id).get(fiscalYears).map(record).reverse(),
  ),

  erp.post(
    '/fiscal/years',
    {
      permission: 'close.manage',
      body: {
        ...forCompany,
        start_year: z.number().int().min(1901).max(2200),
        start_month: z.number().int().min(1).max(12),
        label: z.string().optional(),
      },
    },
    ({ booksOf, body }) =>
      record(addFiscalYear(booksOf(body.company_id), body.start_year, body.start_month, body.label?.trim())),
  ),

  erp.get(
    '/fiscal/periods',
    { query: { ...inCompany, fiscal_year_id: int.optional() } },
    ({ booksOf, query }) => {
      const books = booksOf(query.company_id);
      const year = books.get(fiscalYears).find(({ id }) => id === query.fiscal_year_id);
      return { periods: query.fiscal_year_id === undefined ? periodsOf(books) : (year?.periods ?? []) };
    },
  ),

  erp.post(
    '/fiscal/periods/:id/close',
    { permission: 'close.manage', body: { ...forCompany, override: z.boolean() } },
    ({ booksOf, user, id, body }) => {
      const books = booksOf(body.company_id);
      const period = startedPeriodOf(books, id);
      if (period.status === 'closed' || period.status === 'locked') {
        throw new Refusal(409, 'This period is closed already.');
      }
      const checklist = checklistOf(books, id);
      if (body.override && !userHasErpPermission(user, 'close.override')) {
        throw new Refusal(403, 'You need the permission close.override for this.');
      }
      if (!body.override && checklist && !isComplete(checklist)) {
        throw new Refusal(409, 'The checklist of this period is not complete.');
      }
      period.status = 'closed';
      return period;
    },
  ),

  erp.post(
    '/fiscal/periods/:id/reopen',
    {
      permission: 'period.reopen',
      body: { ...forCompany, reason: nonEmptyText, to_status: z.enum(['open', 'soft_closed']).optional() },
    },
    ({ booksOf, id, body }) => {
      const period = periodOf(booksOf(body.company_id), id);
      if (period.status === 'open') throw new Refusal(409, 'This period is open already.');
      period.status = body.to_status ?? 'open';
      return period;
    },
  ),
];
