import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeFields } from '../../../common/office/calls/mergeEdit';
import { whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import {
  companyQueryString,
  getList,
  idempotentRun,
  ifStatus,
  LEDGER_QUERY_KEYS,
  type RunResult,
  withCompanyId,
} from '../company';
import { get, patch, post } from '../request';

/** Fixed assets and leases. */

export interface FixedAsset {
  id: number;
  name: string;
  cost: string;
  salvage: string;
  life_months: number;
  start_on: string;
  method: string;
  status: string;
  /** The depreciation posted so far. */
  accum_depreciation: string;
  /** The depreciation up to today, whether posted or not. */
  accumulated_depreciation_live: string;
  nbv: string;
  disposed_at: string | null;
  disposal_je_id: number | null;
  vendor_bill_id: number | null;
  purchase_entry_id: number | null;
  journal_entry_id: number | null;
}
/** Sent with a purchase to register it as a fixed asset. */
export interface RegisterAsset {
  name: string;
  life_months: number;
  salvage: string;
  start_on: string;
}

export interface LeaseLine {
  id: number;
  seq: number;
  payment: string;
  interest: string;
  principal: string;
  liability_end: string;
  rou_amort: string;
  status: string;
}
export interface Lease {
  id: number;
  name: string;
  status: 'draft' | 'active' | 'terminated';
  monthly_payment: string;
  term_months: number;
  /** A fraction: 0.12 is 12 %. */
  annual_discount_rate: string;
  start_on: string;
  end_on: string | null;
  /** Cost of the right-of-use asset. */
  rou_cost: string;
  accum_amortization: string;
  liability_balance: string;
  note: string | null;
  /** Missing in lists of leases. */
  schedule?: LeaseLine[];
}

export const getTotalAssets = (asOf?: string) =>
  get<{ as_of: string; total_assets: string }>(
    `/assets/total-assets/${companyQueryString({ as_of: whenSet(asOf) })}`,
  );
export const listAssets = (status?: string) =>
  getList<FixedAsset>(`/assets/${companyQueryString({ status: whenSet(status) })}`);
export const getAsset = (id: number) => get<FixedAsset>(`/assets/${id}/`);
export const listLeases = (status?: string) =>
  getList<Lease>(`/leases/${companyQueryString({ status: whenSet(status) })}`);
export const getLease = (id: number) =>
  get<Lease & { schedule: LeaseLine[] }>(`/leases/${id}/${companyQueryString()}`);

export const assetQueries = {
  total: (asOf = '') =>
    queryOptions({ queryKey: ['total-assets', asOf], queryFn: () => getTotalAssets(asOf), retry: false }),
  list: (status = '') => queryOptions({ queryKey: ['assets', status], queryFn: () => listAssets(status) }),
  detail: (id: number) => queryOptions({ queryKey: ['asset', id], queryFn: () => getAsset(id) }),
};
export const leaseQueries = {
  list: (status = '') => queryOptions({ queryKey: ['leases', status], queryFn: () => listLeases(status) }),
  detail: (id: number) =>
    queryOptions({ queryKey: ['lease', id], queryFn: () => getLease(id), retry: false }),
};

interface NewAsset {
  description: string;
  cost: string;
  salvage?: string;
  /** Months. */
  useful_life: number;
  start_date: string;
  offset_account_id: number;
  category_id: number | null;
}
type NewLease = Pick<
  Lease,
  'name' | 'monthly_payment' | 'term_months' | 'annual_discount_rate' | 'start_on' | 'end_on'
> & { note: string };

const touchedByAsset = () => [['assets'], ['asset'], ['total-assets'], ...LEDGER_QUERY_KEYS];
const touchedByLease = () => [['leases'], ['lease'], ...LEDGER_QUERY_KEYS];

export const assetChanges = {
  createAsset: defineChange({
    send: (asset: NewAsset, key) =>
      post<FixedAsset>('/assets/', withCompanyId({ ...asset, client_uuid: key })),
    invalidates: touchedByAsset,
    retry: 'keyed',
  }),
  updateAsset: defineChange({
    send: async ({ id, ...edit }: Edit<RegisterAsset>): Promise<unknown> =>
      patch(`/assets/${id}/`, withCompanyId(mergeFields(edit, await getAsset(id)))),
    invalidates: touchedByAsset,
    retry: 'idempotent',
  }),
  /** The account for the proceeds is only sent if there are any. */
  disposeAsset: defineChange({
    send: ({
      id,
      disposed_at,
      proceeds,
      proceeds_account_id,
    }: {
      id: number;
      disposed_at: string;
      proceeds: string;
      proceeds_account_id: number | null;
    }): Promise<unknown> =>
      post(
        `/assets/${id}/dispose/`,
        withCompanyId({
          disposed_at,
          proceeds: proceeds || '0.0000',
          proceeds_account_id: Number(proceeds) > 0 ? proceeds_account_id : null,
        }),
      ),
    invalidates: touchedByAsset,
    async retry({ id }) {
      const asset = await getAsset(id);
      return asset.status === 'disposed' ? asset : undefined;
    },
  }),
  /** Each month is depreciated only once. */
  runDepreciation: defineChange({
    ...idempotentRun((period_id: number | null) =>
      post<RunResult>('/assets/run-depreciation/', withCompanyId({ period_id })),
    ),
    invalidates: touchedByAsset,
  }),
};

export const leaseChanges = {
  createLease: defineChange({
    send: (lease: NewLease): Promise<unknown> => post('/leases/', withCompanyId(lease)),
    invalidates: touchedByLease,
    retry: newIn(() => listLeases(), containsValues),
  }),
  commenceLease: defineChange({
    send: (id: number): Promise<unknown> => post(`/leases/${id}/commence/`, withCompanyId()),
    invalidates: touchedByLease,
    retry: async (id) => ifStatus(await getLease(id), 'active'),
  }),
  terminateLease: defineChange({
    send: (id: number): Promise<unknown> => post(`/leases/${id}/terminate/`, withCompanyId()),
    invalidates: touchedByLease,
    retry: async (id) => ifStatus(await getLease(id), 'terminated'),
  }),
  /** Posts the payments and amortization that are due; each month is posted only once. */
  runLeaseAmortization: defineChange({
    ...idempotentRun((run: { period_id?: number; through?: string }) =>
      post<RunResult>('/leases/run-amortization/', withCompanyId(run)),
    ),
    invalidates: touchedByLease,
  }),
};
