import { queryOptions } from '@tanstack/react-query';
import { companyQueryString, dayParameter } from '../company';
import { get } from '../request';

/** Receivables and payables by days overdue. */

export interface Aging {
  /** The names of the buckets, in order. */
  buckets: string[];
  bucket_totals: Record<string, string>;
  parties: { party_id: number; party_name: string; buckets: Record<string, string>; total: string }[];
  grand_total: string;
}

export const getArAging = (asOf?: string) =>
  get<Aging & { ar_control_balance: string | null }>(
    `/ar/aging${companyQueryString({ as_of: dayParameter(asOf) })}`,
  );
export const getApAging = (asOf?: string) =>
  get<Aging & { ap_control_balance: string | null }>(
    `/ap/aging${companyQueryString({ as_of: dayParameter(asOf) })}`,
  );

export const agingQueries = {
  receivables: (asOf = '') => queryOptions({ queryKey: ['ar-aging', asOf], queryFn: () => getArAging(asOf) }),
  payables: (asOf = '') => queryOptions({ queryKey: ['ap-aging', asOf], queryFn: () => getApAging(asOf) }),
};
