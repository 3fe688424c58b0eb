/*
 * Lists, creates and changes projects, reports their progress, and keeps the rules for allocating
 * expenses. Amounts are held as Money and turned into text by record and progress on the way out,
 * with null kept for an amount that was not given. Progress takes the project's income and expense
 * from the report functions and compares them with its estimate and contract value. Allocation
 * rules are checked when they are created and can later only be switched on or off.
 */
import { z } from 'zod';
import { notFound } from '../../core/refusal';
import { findInTenant } from '../../erp/books';
import { forCompany, inCompany, nonEmptyText, range } from '../../erp/fields';
import { type Money, moneyField, moneyText, share } from '../../erp/money';
import { addProject, allocationRules, type Project, projectOf, projects } from '../../erp/projects';
import { badFields, requireName } from '../../erp/refusals';
import { belongsToProject, percent, resultsByCategory, totalsOfResults } from '../../erp/reports';
import { erp } from '../../services';

/** Projects, and rules for allocating expenses to them. */

const permission = 'project.manage';
const status = z.enum(['active', 'paused', 'closed']);
const nullableAmount = moneyField.nullable();
const moneyTextOrNull = (value: Money | null) => (value === null ? null : moneyText(value));

/**
 * The two amounts are taken out of the project, so that the spread cannot carry their raw numbers
 * into the response.
 */
const record = ({ estimated_total_cost, contract_value, ...project }: Project) => ({
  ...project,
  estimated_total_cost: moneyTextOrNull(estimated_total_cost),
  contract_value: moneyTextOrNull(contract_value),
});

/** Progress of a project. `wip` is the revenue earned by percentage of completion, less what was billed. */
function progress(
  { estimated_total_cost: estimate, contract_value: contract }: Project,
  cost: Money,
  billed: Money,
) {
  // Earned revenue follows cost as a part of the estimate and is capped at the contract value, so
  // cost above the estimate earns nothing more. With contract 1000, estimate 500, cost 250 and
  // billed 400, earned is 500 and wip is 100. Without a contract value or an estimate, earned
  // equals cost.
  const earned = contract && estimate ? Math.min(contract, share(contract, cost, estimate)) : cost;
  return {
    costs_incurred: moneyText(cost),
    billed_to_date: moneyText(billed),
    percent_complete: estimate ? percent(cost, estimate) : null,
    wip: moneyText(earned - billed),
    remaining_to_bill: contract === null ? null : moneyText(contract - billed),
  };
}

export default [
  erp.get('/projects/', { query: { ...inCompany, status: status.optional() } }, ({ booksOf, query }) =>
    [...booksOf(query.company_id).get(projects).values()]
      .filter((project) => !query.status || project.status === query.status)
      .map(record),
  ),

  erp.post(
    '/projects/',
    {
      permission,
      body: {
        ...forCompany,
        name: nonEmptyText,
        note: nonEmptyText.optional(),
        estimated_total_cost: nullableAmount,
        contract_value: nullableAmount,
      },
    },
    ({ booksOf, body: { company_id, ...body } }) => record(addProject(booksOf(company_id), body)),
  ),

  erp.patch(
    '/projects/:id/',
    {
      permission,
      body: {
        ...forCompany,
        name: z.string(),
        note: nonEmptyText.nullable(),
        status,
        estimated_total_cost: nullableAmount,
        contract_value: nullableAmount,
      },
    },
    ({ booksOf, id: projectId, body: { company_id, ...body } }) => {
      // Checked before Object.assign, which changes the stored project directly; a refusal after
      // it would leave the bad name in place.
      requireName(body.name);
      return record(Object.assign(projectOf(booksOf(company_id), projectId), body));
    },
  ),

  erp.get('/projects/:id/progress/', { query: range }, ({ id: projectId, query, ...caller }) => {
    const { books, record: project } = findInTenant(caller, projects, projectId);
    // Expense of the project in the range is passed on as its cost, and income as the billed
    // amount.
    const { income, expense } = totalsOfResults(resultsByCategory(books, query, belongsToProject(projectId)));
    return progress(project, expense, income);
  }),

  erp.get(
    '/projects/alloc-rules/',
    { query: { ...inCompany, active: z.literal('0').optional() } },
    ({ booksOf, query }) =>
      booksOf(query.company_id)
        .get(allocationRules)
        .filter(({ active }) => active || query.active === '0'),
  ),

  erp.post(
    '/projects/alloc-rules/',
    {
      permission: 'coa.manage',
      body: {
        ...forCompany,
        name: nonEmptyText,
        method: z.enum(['equal', 'ratio']),
        ratios: z.record(z.string(), z.string().regex(/^\d+(\.\d{4})?$/)),
      },
    },
    ({ booksOf, body: { company_id, ...body } }) => {
      const books = booksOf(company_id);
      const weights = Object.entries(body.ratios).map(([project, weight]) => {
        projectOf(books, Number(project));
        // Weights have no decimals or exactly four, so times 10,000 they are whole numbers and add
        // up exactly. Two of 33.3333 and one of 33.3334 give 333,333 + 333,333 + 333,334 =
        // 1,000,000, which stands for 100.
        return Math.round(Number(weight) * 10_000);
      });
      const totalWeight = weights.reduce((sum, weight) => sum + weight, 0);
      // Both methods need at least one project, but only ratio has its weights compared with 100.
      if (weights.length === 0 || (body.method === 'ratio' && totalWeight !== 1_000_000)) {
        throw badFields({ ratios: 'The weights have to add up to 100.' });
      }
      const rule = { id: books.next('allocation-rule', 1), active: true, ...body };
      books.get(allocationRules).push(rule);
      return rule;
    },
  ),

  erp.patch(
    '/projects/alloc-rules/:id/',
    { permission: 'coa.manage', body: { ...forCompany, active: z.boolean() } },
    ({ booksOf, id: ruleId, body }) => {
      const rule = booksOf(body.company_id)
        .get(allocationRules)
        .find((one) => one.id === ruleId);
      if (!rule) throw notFound('Allocation rule');
      return Object.assign(rule, { active: body.active });
    },
  ),
];
