import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { colorsOf } from '../../../common/office/values/colors';
import { containsValues } from '../../../common/values/containsValues';
import { get, post } from '../request';

/** The couriers' statements of collected cash, and how their lines match the shipments. */

export interface SettlementLine {
  id: number;
  awb_no: string;
  cod_stated: string;
  charge_stated: string;
  match_status: string;
  shipment_id: number | null;
}

export interface SettlementBatch {
  id: number;
  courier_id: number;
  batch_ref: string;
  statement_date: string | null;
  status: string;
  /** The result of matching the lines with shipments. */
  match?: {
    match_rate_pct: number | string;
    matched: number;
    amount_mismatch: number;
    not_found: number;
    duplicate: number;
  } | null;
  lines?: SettlementLine[];
}

export const listSettlements = () => get<SettlementBatch[]>('/api/v1/settlements/');
export const getSettlement = (id: number) => get<SettlementBatch>(`/api/v1/settlements/${id}/`);

const matchSettlement = (id: number) => post<SettlementBatch>(`/api/v1/settlements/${id}/match/`, {});

const settlementsKey = ['settlements'];
export const settlementQueries = {
  list: () => queryOptions({ queryKey: ['settlements', 'list'], queryFn: listSettlements }),
  detail: (id: number) =>
    queryOptions({ queryKey: ['settlements', 'detail', id], queryFn: () => getSettlement(id) }),
};

export const settlementChanges = {
  /** The CSV is sent as pasted: a header `awb_no,cod_stated,charge_stated`, then one line per parcel. */
  create: defineChange({
    send: (batch: { courier_id: number; batch_ref: string; statement_date: string; csv_text: string }) =>
      post<SettlementBatch>('/api/v1/settlements/', batch),
    invalidates: () => [settlementsKey],
    retry: newIn(listSettlements, containsValues),
  }),
  match: defineChange({
    send: matchSettlement,
    invalidates: () => [settlementsKey],
    // Matching twice gives the same result, so it is repeated immediately after a lost response.
    retry: matchSettlement,
  }),
};

export const settlementStatusColor = colorsOf(
  { matched: 'teal', discrepancy: 'orange', closed: 'gray' },
  'blue',
);
export const settlementLineColor = colorsOf({
  matched: 'teal',
  amount_mismatch: 'orange',
  not_found: 'red',
  duplicate: 'violet',
});
