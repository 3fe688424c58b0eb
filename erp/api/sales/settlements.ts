import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { whenNotNull } from '../../../common/office/calls/query';
import { companyQueryString, getList, LEDGER_QUERY_KEYS, withCompanyId } from '../company';
import { post } from '../request';

/** A party's expenses of one month, divided into business, personal and household. */
export interface SettlementRun {
  id: number;
  party_id: number;
  /** The month's first day. */
  month_of: string;
  business_amt: string;
  self_amt: string;
  home_amt: string;
  status: 'draft' | 'posted' | 'storno';
  journal_entry: string | number | null;
}
export const listSettlements = (partyId?: number) =>
  getList<SettlementRun>(`/settlements/${companyQueryString({ party_id: whenNotNull(partyId) })}`);

export const settlementQueries = {
  list: (partyId?: number) =>
    queryOptions({ queryKey: ['settlements', partyId ?? null], queryFn: () => listSettlements(partyId) }),
};

const touchedBySettlement = () => [['settlements'], ...LEDGER_QUERY_KEYS];
const findRun = async (id: number, status: SettlementRun['status']) =>
  (await listSettlements()).find((run) => run.id === id && run.status === status);
export const settlementChanges = {
  createSettlement: defineChange({
    send: (run: Pick<SettlementRun, 'party_id' | 'month_of'>): Promise<unknown> =>
      post('/settlements/', withCompanyId(run)),
    invalidates: touchedBySettlement,
    // Repeating it only recalculates the month's draft.
    retry: 'idempotent',
  }),
  postSettlement: defineChange({
    send: ({
      id,
      salary_amount,
      settle_home_via = 'drawings',
    }: {
      id: number;
      salary_amount: string;
      settle_home_via?: 'drawings' | 'cash';
    }): Promise<unknown> =>
      post(
        `/settlements/${id}/post`,
        withCompanyId({ salary_amount: salary_amount || '0', settle_home_via, currency_code: 'BDT' }),
      ),
    invalidates: touchedBySettlement,
    retry: ({ id }) => findRun(id, 'posted'),
  }),
  stornoSettlement: defineChange({
    send: (id: number): Promise<unknown> => post(`/settlements/${id}/storno`, withCompanyId()),
    invalidates: touchedBySettlement,
    retry: (id) => findRun(id, 'storno'),
  }),
};
