import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { get, patch, post } from '../request';
import {
  type CommissionRate,
  type CommissionStatus,
  type ConversionType,
  type EmployeePeriod,
  type NextStatus,
  periodQuery,
  type Scoped,
  touchedByCommission,
} from './commissions';

/** Commissions for leads that became orders. */

export interface ConversionCommissionRow {
  id: number;
  order_id: number;
  employee_user_id: number;
  commission_type: ConversionType;
  gross_commission: string;
  delivery_deduction: string;
  net_commission: string;
  status: CommissionStatus;
}

/** One line of the report; which of the first three are filled depends on the grouping. */
export interface CommissionReportRow {
  employee_user_id?: number | null;
  order_id?: number | null;
  date?: string | null;
  gross_commission: string;
}

interface ConversionReportFilters extends EmployeePeriod {
  group_by?: string;
}
interface ConversionRowFilters extends EmployeePeriod {
  order_id?: number;
  status?: string | null;
  type?: string | null;
}

const CONVERSION_RATES = '/api/v1/incomplete-conversion-rates/';
const CONVERSION_COMMISSIONS = '/api/v1/incomplete-conversion-commissions/';

export const listIncompleteConversionRates = (type: ConversionType = 'incomplete_conversion') =>
  get<{ results: CommissionRate[] }>(`${CONVERSION_RATES}?type=${type}`);
export const listIncompleteConversionCommissions = (filters: ConversionReportFilters = {}) =>
  get<Scoped<CommissionReportRow>>(
    `${CONVERSION_COMMISSIONS}${buildQuery({ ...periodQuery(filters), group_by: whenSet(filters.group_by) })}`,
  );
export const listIncompleteConversionCommissionRows = (filters: ConversionRowFilters = {}) => {
  const { employee_user_id, ...period } = periodQuery(filters);
  return get<Scoped<ConversionCommissionRow>>(
    `${CONVERSION_COMMISSIONS}${buildQuery({
      flat: '1',
      employee_user_id,
      order_id: whenSet(filters.order_id),
      status: whenSet(filters.status),
      type: whenSet(filters.type),
      ...period,
    })}`,
  );
};

export const conversionQueries = {
  rates: (type: ConversionType) =>
    queryOptions({
      queryKey: ['incomplete-conversion', 'rates', type],
      queryFn: () => listIncompleteConversionRates(type),
    }),
  report: (filters: ConversionReportFilters) =>
    queryOptions({
      queryKey: ['incomplete-conversion', 'commissions', filters],
      queryFn: () => listIncompleteConversionCommissions(filters),
    }),
  rows: (filters: ConversionRowFilters) =>
    queryOptions({
      queryKey: ['incomplete-conversion', 'commissions', { flat: '1', ...filters }],
      queryFn: () => listIncompleteConversionCommissionRows(filters),
    }),
};

interface NewConversionRate extends Pick<CommissionRate, 'product_id' | 'employee_user_id'> {
  rate_amount: string;
  type: ConversionType;
}

export const conversionChanges = {
  addRate: defineChange({
    send: (rate: NewConversionRate): Promise<unknown> => post(CONVERSION_RATES, rate),
    invalidates: () => [['incomplete-conversion', 'rates']],
    retry: newIn(
      async ({ type }: NewConversionRate) => (await listIncompleteConversionRates(type)).results,
      containsValues,
    ),
  }),
  switchRate: defineChange({
    send: ({ id, active }: { id: number; active: boolean }) => patch(`${CONVERSION_RATES}${id}/`, { active }),
    invalidates: () => [['incomplete-conversion', 'rates']],
    retry: 'idempotent',
  }),
  setStatus: defineChange({
    send: ({ id, status }: { id: number; status: NextStatus }): Promise<unknown> =>
      patch(`${CONVERSION_COMMISSIONS}${id}/`, { status }),
    invalidates: touchedByCommission,
    retry: async ({ id, status }) =>
      (await listIncompleteConversionCommissionRows()).results.find(
        (row) => row.id === id && row.status === status,
      ),
  }),
};

export const COMMISSION_TYPE_LABEL_KEYS = {
  incomplete_conversion: 'incompleteConversion.typeIncompleteConversion',
  upsell: 'incompleteConversion.typeUpsell',
  tellysales: 'incompleteConversion.typeTellysales',
} as const satisfies Record<ConversionType, string>;

export const COMMISSION_TYPE_COLORS: Readonly<Record<ConversionType, string>> = {
  incomplete_conversion: 'teal',
  upsell: 'violet',
  tellysales: 'blue',
};
