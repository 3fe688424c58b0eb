/*
 * Serves financial reports as JSON or as one PDF, and stores and runs custom report layouts. The
 * single-report routes open the company's books and hand the query to a report function. The PDF
 * route goes through reportFor for each requested page, turns the results into lines with
 * reportText and joins them into one file. Layouts are kept in the company's books and looked up
 * there by id when they are run.
 */
import { z } from 'zod';
import { monthEnd, today } from '../../../common/values/days';
import { download } from '../../core/downloads';
import { day, ids, int } from '../../core/fields';
import { notFound } from '../../core/refusal';
import type { Store } from '../../core/store';
import { accounts } from '../../erp/accounts';
import { companyOf } from '../../erp/companies';
import { forCompany, id, inCompany, nonEmptyText, range } from '../../erp/fields';
import { partyOf } from '../../erp/parties';
import { pdf } from '../../erp/pdf';
import { projectOf } from '../../erp/projects';
import { badFields } from '../../erp/refusals';
import {
  balanceSheet,
  belongsToProject,
  cashBook,
  compareProjects,
  generalLedger,
  inventoryPosition,
  itemReport,
  partyStatement,
  profitAndLoss,
  type Range,
  reportLayouts,
  runLayout,
  trialBalance,
} from '../../erp/reports';
import { erp } from '../../services';

/** Financial reports, and custom report layouts. */

const permission = 'report.view';
const inRange = { ...inCompany, ...range };

/**
 * Gives reportFor its type and the PDF route its allowed pages. A new name also needs a branch in
 * reportFor, or it would be treated as a party statement.
 */
const REPORTS = ['trial_balance', 'pnl', 'cash_book', 'balance_sheet', 'party_statement'] as const;

/**
 * The explicit undefined lets a parsed request body be passed on as it is, even where the compiler
 * tells a missing key from an undefined one.
 */
interface ReportOptions extends Range {
  as_of?: string | undefined;
  party_id?: number | undefined;
}

/**
 * Picks the report for one PDF page. A missing as_of means today for the balance sheet. The party
 * statement is what remains after the other kinds, and the only one that needs a party.
 */
function reportFor(books: Store, kind: (typeof REPORTS)[number], options: ReportOptions): object {
  if (kind === 'pnl') return profitAndLoss(books, options);
  if (kind === 'cash_book') return cashBook(books, options);
  if (kind === 'balance_sheet') return balanceSheet(books, options.as_of ?? today());
  if (kind === 'trial_balance') return trialBalance(books, options);
  if (!options.party_id) throw badFields({ party_id: 'Select a party first.' });
  return partyStatement(books, partyOf(books, options.party_id).id, options);
}

/** Text lines of a report, with one line for each figure and each row. */
function reportText(report: object, indent = ''): string[] {
  // Works from the shape of the report alone. A row that holds an array itself is handled by a
  // recursive call, indented by two more spaces. Any other row becomes one line of its text cells,
  // so numbers drop out: a row with id 7, name 'Cash' and debit '10.00' prints only Cash and
  // 10.00.
  return Object.entries(report).flatMap(([name, value]): string[] => {
    if (!Array.isArray(value)) return [`${indent}${name.replaceAll('_', ' ')}: ${value}`];
    return [
      `${indent}${name.toUpperCase()}`,
      ...value.flatMap((row: object) =>
        Object.values(row).some(Array.isArray)
          ? reportText(row, `${indent}  `)
          : [
              `${indent}  ${Object.values(row)
                .filter((cell) => typeof cell === 'string')
                .join('  ')}`,
            ],
      ),
    ];
  });
}

export default [
  erp.get('/reports/trial-balance', { permission, query: inRange }, ({ booksOf, query }) =>
    trialBalance(booksOf(query.company_id), query),
  ),

  erp.get(
    '/reports/general-ledger/:id',
    { permission, query: inRange },
    ({ booksOf, id: accountId, query }) => {
      const books = booksOf(query.company_id);
      const account = books.get(accounts).get(accountId);
      if (!account) throw notFound('Account');
      return generalLedger(books, account, query);
    },
  ),

  erp.get(
    '/reports/pnl',
    { permission, query: { ...inRange, project_id: int.optional() } },
    ({ booksOf, query }) => {
      const books = booksOf(query.company_id);
      // Without a project_id the filter is undefined, and the report is not narrowed to a project.
      return profitAndLoss(
        books,
        query,
        query.project_id === undefined ? undefined : belongsToProject(query.project_id),
      );
    },
  ),

  erp.get(
    '/reports/project-pnl',
    { permission, query: { ...inRange, project_id: int } },
    ({ booksOf, query }) => {
      const books = booksOf(query.company_id);
      // Unlike the route above, this one looks the project up in the company's books and filters
      // by the id found there.
      return profitAndLoss(books, query, belongsToProject(projectOf(books, query.project_id).id));
    },
  ),

  erp.get(
    '/reports/project-compare',
    { permission, query: { ...inRange, project_ids: ids.optional() } },
    ({ booksOf, query }) => compareProjects(booksOf(query.company_id), query, query.project_ids),
  ),

  erp.get('/reports/cash-book', { permission, query: inRange }, ({ booksOf, query }) =>
    cashBook(booksOf(query.company_id), query),
  ),

  erp.get(
    '/reports/balance-sheet',
    { permission, query: { ...inCompany, as_of: day } },
    ({ booksOf, query }) => balanceSheet(booksOf(query.company_id), query.as_of),
  ),

  erp.get(
    '/reports/party-statement',
    { permission, query: { ...inRange, party_id: int } },
    ({ booksOf, query }) => {
      const books = booksOf(query.company_id);
      return partyStatement(books, partyOf(books, query.party_id).id, query);
    },
  ),

  /** Needs no permission for reports: the list of items also uses it to mark low stock. */
  erp.get(
    '/reports/items',
    {
      query: {
        ...inCompany,
        item_id: int.optional(),
        category_id: int.optional(),
        month: int.optional(),
        year: int.optional(),
        ...range,
      },
    },
    ({ booksOf, query: { company_id, month, year, ...filter } }) => {
      // Month and year count only together, and then replace the query's own dates: month 2 of
      // 2024 gives 2024-02-01 to 2024-02-29. If only one is given it is ignored, and date_from and
      // date_to apply.
      if (month && year) {
        const date_from = `${year}-${String(month).padStart(2, '0')}-01`;
        return itemReport(booksOf(company_id), { ...filter, date_from, date_to: monthEnd(date_from) });
      }
      return itemReport(booksOf(company_id), filter);
    },
  ),

  erp.get(
    '/reports/inventory-recon',
    { permission: ['report.view', 'inventory.manage'], query: { ...inCompany, as_of: day.optional() } },
    ({ booksOf, query }) => inventoryPosition(booksOf(query.company_id), query.as_of),
  ),

  erp.post(
    '/reports/pdf',
    {
      permission,
      body: {
        ...forCompany,
        ...range,
        as_of: day.optional(),
        pages: z.array(z.enum(REPORTS)).min(1),
        party_id: id.optional(),
      },
    },
    ({ booksOf, tenant, body }) => {
      const books = booksOf(body.company_id);
      // All pages form one list of lines, each report starting with an empty line and its title in
      // capitals. If reportFor throws, as for a statement without a party, no file is made.
      const lines = body.pages.flatMap((kind) => [
        '',
        kind.replaceAll('_', ' ').toUpperCase(),
        ...reportText(reportFor(books, kind, body)),
      ]);
      const file = pdf(companyOf(tenant.store, body.company_id).name, lines);
      // The file is named after the first page only: pnl and cash_book with date_to 2024-03-31 and
      // no as_of give pnl-2024-03-31.pdf.
      const [kind] = body.pages;
      return download(
        file,
        'application/pdf',
        kind === 'trial_balance' ? undefined : `${kind}-${body.as_of ?? body.date_to ?? today()}.pdf`,
      );
    },
  ),

  erp.get('/reports/layouts', { permission, query: inCompany }, ({ booksOf, query }) => ({
    results: booksOf(query.company_id).get(reportLayouts),
  })),

  erp.post(
    '/reports/layouts/',
    {
      permission,
      body: {
        ...forCompany,
        name: nonEmptyText,
        statement_type: z.enum(['custom', 'pnl', 'bs']),
        rows: z
          .array(
            z.strictObject({
              seq: z.number().int().positive(),
              row_type: z.enum(['header', 'account', 'category', 'total']),
              ref_id: id.nullable(),
              caption: z.string(),
            }),
          )
          .min(1),
      },
    },
    ({ booksOf, body: { company_id, ...layout } }) => {
      const books = booksOf(company_id);
      // What is left of the body after company_id is taken out is stored as the layout, under the
      // next id from these books.
      books.get(reportLayouts).push({ id: books.next('report-layout'), ...layout });
    },
  ),

  erp.post(
    '/reports/layouts/:id/run',
    { permission, body: forCompany },
    ({ booksOf, id: layoutId, body }) => {
      const books = booksOf(body.company_id);
      const layout = books.get(reportLayouts).find((one) => one.id === layoutId);
      if (!layout) throw notFound('Report layout');
      return { rows: runLayout(books, layout) };
    },
  ),
];
