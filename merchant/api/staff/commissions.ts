import { whenSet } from '../../../common/office/calls/query';

/** Shared by all kinds of sales commissions. */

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

/** For all kinds of commissions, and for incentives. */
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
  /** Null for the default rate, which applies to employees without a rate of their own. */
  employee_user_id: number | null;
  /** Either an amount or a percentage is set; for conversions it is always an amount. */
  rate_amount: string | null;
  rate_pct?: string | null;
  active: boolean;
  type?: ConversionType;
}

/** `scope` is `self` if the service only returns the user's own figures. */
export interface Scoped<Row> {
  results: Row[];
  scope: string;
}

export interface EmployeePeriod {
  employee_user_id?: number | string | null;
  date_from?: string;
  date_to?: string;
}

export const periodQuery = ({ employee_user_id, date_from, date_to }: EmployeePeriod) => ({
  employee_user_id: whenSet(employee_user_id),
  date_from: whenSet(date_from),
  date_to: whenSet(date_to),
});

/** Wallets and incentives include the commissions. */
export const touchedByCommission = () => [
  ['crossSell'],
  ['incomplete-conversion'],
  ['myIncentives'],
  ['wallet'],
];
