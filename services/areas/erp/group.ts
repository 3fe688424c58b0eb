import { z } from 'zod';
import { today } from '../../../common/values/days';
import { day, int } from '../../core/fields';
import { notFound, Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { companyOf } from '../../erp/companies';
import { forCompany, id, nonEmptyText, range } from '../../erp/fields';
import {
  consolidationGroups,
  isBetweenMembers,
  type NettingRun,
  netPosition,
  nettingRuns,
  postNetting,
  type Relation,
  relationOf,
  relations,
} from '../../erp/group';
import { reverse } from '../../erp/journal';
import { type Money, moneyText, sum } from '../../erp/money';
import { periodsOf, requireOpenDay } from '../../erp/periods';
import { badFields } from '../../erp/refusals';
import { turnovers } from '../../erp/reports';
import { erp } from '../../services';

/** Intercompany relations of a tenant, and consolidation. */

const permission = 'group.manage';

type BooksOf = (companyId: number) => Store;

const booksOfBoth = (booksOf: BooksOf, { company_a_id, company_b_id }: Relation): [Store, Store] => [
  booksOf(company_a_id),
  booksOf(company_b_id),
];

const runRecord = ({ net, journal_entry_ids: _, ...run }: NettingRun) => ({
  ...run,
  net_amount: moneyText(net),
});

function runOf(tenant: Store, runId: number): NettingRun {
  const run = tenant.get(nettingRuns).find((one) => one.id === runId);
  if (!run) throw notFound('Netting run');
  return run;
}

const filter = { group_id: int, ...range, period_id: int.optional() };

interface GroupRow {
  code: string;
  name: string;
  type: string;
  debit: Money;
  credit: Money;
}

/** Accounts of all members, merged by code and without the balances between members. */
function consolidate(
  tenant: Store,
  booksOf: BooksOf,
  query: z.output<z.ZodObject<typeof filter>>,
): GroupRow[] {
  const group = tenant.get(consolidationGroups).find((one) => one.id === query.group_id);
  if (!group) throw notFound('Group');
  const members = new Set([group.parent_company_id, ...group.members.map(({ company_id }) => company_id)]);
  const rows = new Map<string, GroupRow>();
  for (const books of [...members].map(booksOf)) {
    const period = periodsOf(books).find((one) => one.id === query.period_id);
    const span = period ? { date_from: period.starts_on, date_to: period.ends_on } : query;
    for (const { account, debit, credit } of turnovers(books, span, isBetweenMembers(members, books))) {
      const row = rows.get(account.code) ?? {
        code: account.code,
        name: account.name,
        type: account.acct_type,
        debit: 0,
        credit: 0,
      };
      rows.set(account.code, { ...row, debit: row.debit + debit, credit: row.credit + credit });
    }
  }
  return [...rows.values()].sort((one, other) => one.code.localeCompare(other.code));
}

export default [
  erp.get('/ico/relations/', { query: { active: z.enum(['0', '1']) } }, ({ tenant, query }) => ({
    results: tenant.store.get(relations).filter(({ active }) => active || query.active === '0'),
  })),

  erp.post(
    '/ico/relations/',
    { permission, body: { ...forCompany, counterpart_company_id: id } },
    ({ tenant, body: { company_id, counterpart_company_id } }) => {
      const pair = [
        companyOf(tenant.store, company_id).id,
        companyOf(tenant.store, counterpart_company_id).id,
      ];
      if (pair[0] === pair[1]) throw badFields({ counterpart_company_id: 'Choose another company.' });
      const all = tenant.store.get(relations);
      if (
        all.some((one) => one.active && pair.includes(one.company_a_id) && pair.includes(one.company_b_id))
      ) {
        throw new Refusal(409, 'These companies have a relation already.');
      }
      const relation = {
        id: tenant.store.next('ico-relation'),
        company_a_id: company_id,
        company_b_id: counterpart_company_id,
        active: true,
      };
      all.push(relation);
      return relation;
    },
  ),

  erp.get('/ico/relations/:id/net/', {}, ({ tenant, booksOf, id: relationId }) => {
    const relation = relationOf(tenant.store, relationId);
    const { net, dueFromA, dueToA, dueFromB, dueToB } = netPosition(booksOfBoth(booksOf, relation), relation);
    return {
      net_amount: moneyText(net),
      due_from_a: moneyText(dueFromA),
      due_to_a: moneyText(dueToA),
      due_from_b: moneyText(dueFromB),
      due_to_b: moneyText(dueToB),
    };
  }),

  erp.get('/ico/netting-runs/', { query: { relation_id: int.optional() } }, ({ tenant, query }) => ({
    results: tenant.store
      .get(nettingRuns)
      .filter(({ relation_id }) => query.relation_id === undefined || relation_id === query.relation_id)
      .map(runRecord)
      .reverse(),
  })),

  erp.post(
    '/ico/netting-runs/',
    { permission, body: { relation_id: id, as_of: day } },
    ({ tenant, booksOf, body }) => {
      const relation = relationOf(tenant.store, body.relation_id);
      const { net } = netPosition(booksOfBoth(booksOf, relation), relation, body.as_of);
      const run: NettingRun = {
        id: tenant.store.next('netting-run'),
        ...body,
        net,
        status: 'draft',
        journal_entry_ids: null,
      };
      tenant.store.get(nettingRuns).push(run);
      return runRecord(run);
    },
  ),

  erp.post(
    '/ico/netting-runs/:id/post/',
    { permission, body: forCompany },
    ({ tenant, booksOf, user, id: runId }) => {
      const run = runOf(tenant.store, runId);
      if (run.status !== 'draft') throw new Refusal(409, 'Only a draft can be posted.');
      const relation = relationOf(tenant.store, run.relation_id);
      postNetting(booksOfBoth(booksOf, relation), relation, run, user.person.id);
      return runRecord(run);
    },
  ),

  erp.post(
    '/ico/netting-runs/:id/storno/',
    { permission, body: forCompany },
    ({ tenant, booksOf, user, id: runId }) => {
      const run = runOf(tenant.store, runId);
      if (run.status !== 'posted') throw new Refusal(409, 'Only a posted run can be reversed.');
      const both = booksOfBoth(booksOf, relationOf(tenant.store, run.relation_id));
      for (const books of both) requireOpenDay(books, today());
      for (const [index, entryId] of (run.journal_entry_ids ?? []).entries()) {
        reverse(both[index] as Store, entryId, { date: today(), by: user.person.id });
      }
      run.status = 'reversed';
      return runRecord(run);
    },
  ),

  erp.get('/con/groups/', {}, ({ tenant }) => ({ results: tenant.store.get(consolidationGroups) })),

  erp.post(
    '/con/groups/',
    { permission, body: { name: nonEmptyText, company_id: id, child_company_ids: z.array(id) } },
    ({ tenant, body }) => {
      const members = [...new Set(body.child_company_ids)].filter((child) => child !== body.company_id);
      const group = {
        id: tenant.store.next('consolidation-group'),
        name: body.name,
        parent_company_id: companyOf(tenant.store, body.company_id).id,
        members: members.map((child) => ({ company_id: companyOf(tenant.store, child).id })),
        active: true,
      };
      tenant.store.get(consolidationGroups).push(group);
      return group;
    },
  ),

  erp.get(
    '/con/trial-balance/',
    { permission: 'report.view', query: filter },
    ({ tenant, booksOf, query }) => {
      const rows = consolidate(tenant.store, booksOf, query);
      return {
        total_debit: moneyText(sum(rows.map(({ debit }) => debit))),
        total_credit: moneyText(sum(rows.map(({ credit }) => credit))),
        // All companies keep their books in taka, so nothing is translated.
        cta: { amount: moneyText(0), status: 'none' },
        rows: rows.map(({ code, name, debit, credit }) => ({
          account_code: code,
          account_name: name,
          debit: moneyText(debit),
          credit: moneyText(credit),
          net: moneyText(debit - credit),
        })),
      };
    },
  ),

  erp.get('/con/pnl/', { permission: 'report.view', query: filter }, ({ tenant, booksOf, query }) => {
    const rows = consolidate(tenant.store, booksOf, query)
      .filter(({ type }) => type === 'income' || type === 'expense')
      .map((row) => ({
        ...row,
        amount: row.type === 'income' ? row.credit - row.debit : row.debit - row.credit,
      }));
    const totalOf = (type: string) =>
      sum(rows.filter((row) => row.type === type).map(({ amount }) => amount));
    return {
      total_income: moneyText(totalOf('income')),
      total_expense: moneyText(totalOf('expense')),
      net_income: moneyText(totalOf('income') - totalOf('expense')),
      rows: rows.map(({ code, name, amount }) => ({
        account_code: code,
        account_name: name,
        amount: moneyText(amount),
      })),
    };
  }),
];
