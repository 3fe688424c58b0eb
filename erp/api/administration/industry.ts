import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { containsValues } from '../../../common/values/containsValues';
import { companyQueryString, getList, LEDGER_QUERY_KEYS, withCompanyId } from '../company';
import { mayManage, probePermission } from '../probePermission';
import { post } from '../request';

/** Preconfigured settings for an industry, and the daily closings of a cash register. */

export interface IndustryPack {
  code: string;
  label: string;
  label_bn: string;
  ind_ref: string;
  emphasized_modules: string[];
}
export interface PosClosing {
  id: number;
  business_date: string;
  currency_code: string;
  sales_total: string;
  tender_cash: string;
  tender_card: string;
  tender_mobile: string;
  tender_other: string;
  memo: string | null;
  status: 'draft' | 'posted';
  journal_entry_id: number | null;
}

export const listIndustryPacks = () => getList<IndustryPack>(`/industry/packs${companyQueryString()}`);
export const listPosClosings = () => getList<PosClosing>(`/industry/pos-closings${companyQueryString()}`);
export const probeIndustryManagePermission = () => probePermission(listIndustryPacks, mayManage);

export const industryQueries = {
  packs: () => queryOptions({ queryKey: ['industry-packs'], queryFn: listIndustryPacks, retry: false }),
  closings: () => queryOptions({ queryKey: ['pos-closings'], queryFn: listPosClosings, retry: false }),
  mayManage: () =>
    queryOptions({
      queryKey: ['industry-manage-probe'],
      queryFn: probeIndustryManagePermission,
      retry: false,
    }),
};

export const industryChanges = {
  applyIndustryPack: defineChange({
    send: (pack: string) =>
      post<{ message?: string; pack: string }>('/industry/packs/apply', withCompanyId({ pack })),
    invalidates: () => [['company'], ['companies'], ['categories'], ['accounts']],
    retry: 'idempotent',
  }),
  createPosClosing: defineChange({
    send: (closing: Omit<PosClosing, 'id' | 'status' | 'journal_entry_id'>): Promise<unknown> =>
      post('/industry/pos-closings', withCompanyId(closing)),
    invalidates: () => [['pos-closings']],
    retry: newIn(listPosClosings, containsValues),
  }),
  postPosClosing: defineChange({
    send: (id: number) =>
      post<PosClosing & { message?: string }>(`/industry/pos-closings/${id}/post`, withCompanyId()),
    invalidates: () => [['pos-closings'], ...LEDGER_QUERY_KEYS],
    retry: async (id): Promise<(PosClosing & { message?: string }) | undefined> =>
      (await listPosClosings()).find((closing) => closing.id === id && closing.status === 'posted'),
  }),
};
