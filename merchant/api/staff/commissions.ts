import { whenSet } from '../../../common/office/calls/query';

/** What the commissions of all extra sales have in common. */

export const COMMISSION_STATUSES = ['provisional', 'approved', 'paid', 'adjusted_for_return'] as const;
export type CommissionStatus = (typeof COMMISSION_STATUSES)[number];
export type ConversionType = 'incomplete_conversion' | 'upsell' | 'tellysales';

export type NextStatus = 'approved' | 'paid';

export const COMMISSION_STATUS_LABEL_KEYS = {
  provisional: 'crossSell.commissionStatusProvisional',
  approved: 'crossSell.commissionStatusApproved',
  paid: 'crossSell.commissionStatusPaid',
  adjusted_for_return: 'crossSell.commissionStatusAdjustedForReturn',
} as const satisfies Record<CommissionStatus, string>;

/** Commissions of every kind, and the incentives that they make. */
export const COMMISSION_STATUS_COLORS: Readonly<Record<CommissionStatus, string>> = {
  provisional: 'orange',
  approved: 'blue',
  paid: 'teal',
  adjusted_for_return: 'violet',
};

export interface CommissionRate {
  id: number;
  product_id: number;
  product_name: string;
  /** Null for everybody who has no rate of their own. */
  employee_user_id: number | null;
  /** Either an amount or a share; the rates of conversions are amounts. */
  rate_amount: string | null;
  rate_pct?: string | null;
  active: boolean;
  type?: ConversionType;
}

/** `self` when the service shows only the caller's own figures. */
export interface Scoped<Row> {
  results: Row[];
  scope: string;
}

export interface PeriodOfEmployee {
  employee_user_id?: number | string | null;
  date_from?: string;
  date_to?: string;
}

export const periodQuery = ({ employee_user_id, date_from, date_to }: PeriodOfEmployee) => ({
  employee_user_id: whenSet(employee_user_id),
  date_from: whenSet(date_from),
  date_to: whenSet(date_to),
});

/** What staff have earned shows in their wallets and among their own incentives. */
export const touchedByCommission = () => [
  ['crossSell'],
  ['incomplete-conversion'],
  ['myIncentives'],
  ['wallet'],
];
