/*
 * Reads intercompany relations, their net positions and netting runs, and consolidated reports,
 * and sends the changes to them. A netting run is created for a relation and a date, then posted,
 * and can be reversed after that; `runStep` builds the last two steps. Netting changes invalidate
 * the runs, the net positions, both reports and the ledger. The retry checks read the same lists
 * as the queries, but directly and not from the cache.
 */
import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, whenNotNull } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { type DateRange, LEDGER_QUERY_KEYS, rangeParameters, withCompanyId } from '../company';
import { get, post } from '../request';

/** Intercompany balances, and consolidated reports. */

export interface IntercompanyRelation {
  id: number;
  /**
   * The company sent as `company_id` when the relation is created. The retry check compares the
   * sides in order, so companies 1 and 2 don't match a relation of 2 and 1.
   */
  company_a_id: number;
  company_b_id: number;
  active: boolean;
}
export interface NetPosition {
  net_amount: string;
  due_from_a: string;
  due_to_a: string;
  due_from_b: string;
  due_to_b: string;
}
export interface NettingRun {
  id: number;
  relation_id: number;
  as_of: string;
  net_amount: string;
  /** A draft can be posted, a posted one reversed. */
  status: string;
}
export interface ConsolidationGroup {
  id: number;
  name: string;
  parent_company_id: number;
  members: { company_id: number }[];
  active: boolean;
}
export interface ConsolidatedTrialBalance {
  total_debit: string;
  total_credit: string;
  /** Currency translation adjustment. */
  cta: { amount: string; status: string };
  rows: { account_code: string; account_name: string; debit: string; credit: string; net: string }[];
}
export interface ConsolidatedPnl {
  total_income: string;
  total_expense: string;
  net_income: string;
  rows: { account_code: string; account_name: string; amount: string }[];
}
interface GroupFilter extends DateRange {
  period_id?: number | null;
}

/**
 * Unwraps lists that arrive inside `results`. `Row` is only the caller's statement; the response
 * isn't checked against it here.
 */
const getResults = <Row>(path: string) => get<{ results: Row[] }>(path).then((response) => response.results);
/**
 * `period_id` is split off so that only the date range reaches `rangeParameters`. Both reports
 * build their query here and so read a filter in the same way.
 */
const groupQuery = (groupId: number, { period_id, ...range }: GroupFilter) =>
  buildQuery({
    group_id: String(groupId),
    ...rangeParameters(range),
    period_id: whenNotNull(period_id),
  });

/**
 * Sends 1 or 0 and never leaves the parameter out.
 */
export const listIcoRelations = (activeOnly = true) =>
  getResults<IntercompanyRelation>(`/ico/relations/?active=${activeOnly ? 1 : 0}`);
export const getIcoRelationNet = (id: number) => get<NetPosition>(`/ico/relations/${id}/net/`);
/**
 * `runStep` calls this without a relation, because it knows only the id of the run.
 */
export const listNettingRuns = (relationId?: number) =>
  getResults<NettingRun>(`/ico/netting-runs/${buildQuery({ relation_id: whenNotNull(relationId) })}`);
export const listConsolidationGroups = () => getResults<ConsolidationGroup>('/con/groups/');
export const getConsolidatedTrialBalance = (groupId: number, filter: GroupFilter = {}) =>
  get<ConsolidatedTrialBalance>(`/con/trial-balance/${groupQuery(groupId, filter)}`);
export const getConsolidatedPnl = (groupId: number, filter: GroupFilter = {}) =>
  get<ConsolidatedPnl>(`/con/pnl/${groupQuery(groupId, filter)}`);

export const groupQueries = {
  relations: (activeOnly = true) =>
    queryOptions({ queryKey: ['ico-relations', activeOnly], queryFn: () => listIcoRelations(activeOnly) }),
  net: (relationId: number) =>
    queryOptions({ queryKey: ['ico-net', relationId], queryFn: () => getIcoRelationNet(relationId) }),
  // Without a relation the key ends in null, which keeps the full list apart from the list of one
  // relation.
  nettingRuns: (relationId?: number) =>
    queryOptions({
      queryKey: ['ico-netting-runs', relationId ?? null],
      queryFn: () => listNettingRuns(relationId),
    }),
  groups: () => queryOptions({ queryKey: ['con-groups'], queryFn: listConsolidationGroups }),
  // The filter may be a new object on each call: TanStack Query hashes keys by content, so equal
  // filters share one cached report.
  trialBalance: (groupId: number, filter: GroupFilter = {}) =>
    queryOptions({
      queryKey: ['con-tb', groupId, filter],
      queryFn: () => getConsolidatedTrialBalance(groupId, filter),
    }),
  pnl: (groupId: number, filter: GroupFilter = {}) =>
    queryOptions({
      queryKey: ['con-pnl', groupId, filter],
      queryFn: () => getConsolidatedPnl(groupId, filter),
    }),
};

/**
 * Keys without ids match by prefix, so `['con-tb']` stands for the trial balances of all groups
 * and filters.
 */
const touchedByNetting = () => [
  ['ico-netting-runs'],
  ['ico-net'],
  ['con-tb'],
  ['con-pnl'],
  ...LEDGER_QUERY_KEYS,
];
/**
 * `action` ends the path, and `from` is the status that a run has before the step. If run 7 was a
 * draft and is now `posted`, the retry check for `post` returns it as done; if it is still
 * `draft`, the check gives `undefined`. This relies on the run having been in `from` when the step
 * began.
 */
const runStep = (action: 'post' | 'storno', from: string) =>
  defineChange({
    // The run is named in the path, so no fields are handed to `withCompanyId`.
    send: (id: number): Promise<unknown> => post(`/ico/netting-runs/${id}/${action}/`, withCompanyId()),
    invalidates: touchedByNetting,
    // Only this step moves a run out of the status `from`.
    retry: async (id) => (await listNettingRuns()).find((run) => run.id === id && run.status !== from),
  });

export const groupChanges = {
  createIcoRelation: defineChange({
    // Sent without `withCompanyId`, as the pair already names its company.
    send: (pair: { company_id: number; counterpart_company_id: number }): Promise<unknown> =>
      post('/ico/relations/', pair),
    invalidates: () => [['ico-relations']],
    retry: newIn(
      () => listIcoRelations(),
      ({ company_a_id, company_b_id }, { company_id, counterpart_company_id }) =>
        company_a_id === company_id && company_b_id === counterpart_company_id,
    ),
  }),
  createNettingRun: defineChange({
    // Both fields have the same names in `NettingRun`, so the retry check can compare them
    // directly, within the runs of that relation.
    send: (run: Pick<NettingRun, 'relation_id' | 'as_of'>): Promise<unknown> =>
      post('/ico/netting-runs/', run),
    invalidates: touchedByNetting,
    retry: newIn(({ relation_id }) => listNettingRuns(relation_id), containsValues),
  }),
  postNettingRun: runStep('post', 'draft'),
  stornoNettingRun: runStep('storno', 'posted'),
  createConsolidationGroup: defineChange({
    /** `company_id` is the parent. */
    send: (group: { name: string; company_id: number; child_company_ids: number[] }): Promise<unknown> =>
      post('/con/groups/', group),
    // The list returns the parent as `parent_company_id`, so the retry check compares it
    // separately from the name. The child companies take no part in that check.
    invalidates: () => [['con-groups']],
    retry: newIn(
      listConsolidationGroups,
      (group, { name, company_id }) =>
        group.parent_company_id === company_id && containsValues(group, { name }),
    ),
  }),
};
