import { queryOptions } from '@tanstack/react-query';
import { buildQuery, whenSet } from '../../../common/office/calls/query';
import { get } from '../request';
import type { CommissionStatus } from './commissions';
import { COMMISSION_TYPE_COLORS } from './conversions';

/** The commissions of all kinds that an employee has earned. */

export const INCENTIVE_TYPES = ['cross_sell', 'incomplete_conversion', 'upsell', 'tellysales'] as const;
export type IncentiveType = (typeof INCENTIVE_TYPES)[number];

/** A commission in the list of the employee who earned it. */
export interface IncentiveRow {
  /** Identifies the row together with `id`: rows from different sources may have the same id. */
  source: string;
  id: number;
  commission_type: IncentiveType;
  order_id: number;
  invoice_no: string;
  item_name: string;
  qty: string;
  rate_amount?: string | null;
  rate_pct?: string | null;
  gross_commission: string;
  delivery_deduction: string;
  net_commission: string;
  status: CommissionStatus;
  computed_at: string;
  last_action?: string | null;
  last_action_by_name?: string | null;
  last_action_at?: string | null;
}

interface IncentiveTotal {
  count: number;
  net: string;
}

export interface MyIncentives {
  results: IncentiveRow[];
  totals: Partial<Record<CommissionStatus, IncentiveTotal>>;
  type_totals: Partial<Record<IncentiveType, IncentiveTotal>>;
}

interface IncentiveFilters {
  status?: string | null;
  type?: string | null;
}

export const listMyIncentives = ({ status, type }: IncentiveFilters = {}) =>
  get<MyIncentives>(`/api/v1/my/incentives/${buildQuery({ status: whenSet(status), type: whenSet(type) })}`);

export const incentivesQuery = ({ status, type }: IncentiveFilters = {}) =>
  queryOptions({
    queryKey: ['myIncentives', 'list', status ?? '', type ?? ''],
    queryFn: () => listMyIncentives({ status, type }),
  });

export const INCENTIVE_TYPE_COLORS: Readonly<Record<IncentiveType, string>> = {
  ...COMMISSION_TYPE_COLORS,
  cross_sell: 'teal',
  incomplete_conversion: 'cyan',
};

export const INCENTIVE_TYPE_LABEL_KEYS = {
  cross_sell: 'myActivities.typeCrossSell',
  incomplete_conversion: 'myActivities.typeIncompleteConversion',
  upsell: 'myActivities.typeUpsell',
  tellysales: 'myActivities.typeTellysales',
} as const satisfies Record<IncentiveType, string>;
