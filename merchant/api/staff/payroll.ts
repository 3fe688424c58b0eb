import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeFields } from '../../../common/office/calls/mergeEdit';
import { buildQuery, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { get, post, put } from '../request';

/** Salaries, monthly payroll, and manual adjustments of wallets. */

export interface CompensationRow {
  user_id: number;
  full_name: string;
  email: string;
  role: string;
  status: string;
  monthly_salary: string;
  note: string;
}

export interface PayrollRow {
  id: number;
  user_id: number;
  full_name: string;
  /** The month, such as 2025-03. */
  period: string;
  amount: string;
  status: 'pending' | 'paid' | 'cancelled';
  paid_at: string | null;
}

export interface WalletAdjustment {
  id: number;
  user_id: number;
  full_name: string;
  type: 'credit' | 'debit';
  amount: string;
  reason: string;
  created_at: string;
}

type NewAdjustment = Pick<WalletAdjustment, 'user_id' | 'reason'> & {
  direction: WalletAdjustment['type'];
  amount: number;
};

export const listCompensation = () => get<CompensationRow[]>('/api/v1/hrm/compensation/');
export const listPayroll = (period?: string) =>
  get<PayrollRow[]>(`/api/v1/hrm/payroll/${buildQuery({ period: whenSet(period) })}`);
export const listWalletAdjustments = () => get<WalletAdjustment[]>('/api/v1/hrm/wallet-adjust/');

export const payrollQueries = {
  compensation: () => queryOptions({ queryKey: ['hrm', 'compensation'], queryFn: listCompensation }),
  payroll: (period: string) =>
    queryOptions({ queryKey: ['hrm', 'payroll', period || 'all'], queryFn: () => listPayroll(period) }),
  adjustments: () => queryOptions({ queryKey: ['hrm', 'adjustments'], queryFn: listWalletAdjustments }),
};

const touchedByPayroll = () => [['hrm', 'payroll'], ['wallet']];
export const STATUS_AFTER = { pay: 'paid', cancel: 'cancelled' } as const;

export const payrollChanges = {
  setSalary: defineChange({
    async send({ id, ...edit }: Edit<Pick<CompensationRow, 'monthly_salary' | 'note'>>) {
      const stored = (await listCompensation()).find(({ user_id }) => user_id === id);
      return put('/api/v1/hrm/compensation/', { user_id: id, ...mergeFields(edit, stored) });
    },
    invalidates: () => [['hrm', 'compensation']],
    retry: 'idempotent',
  }),
  /** Employees who already have a row for the month don't get another one. */
  run: defineChange({
    send: (period: string): Promise<unknown> => post('/api/v1/hrm/payroll/run/', { period }),
    invalidates: touchedByPayroll,
    retry: newIn(
      (period: string) => listPayroll(period),
      () => true,
    ),
  }),
  decide: defineChange({
    send: ({ id, action }: { id: number; action: 'pay' | 'cancel' }): Promise<unknown> =>
      post(`/api/v1/hrm/payroll/${id}/${action}/`, {}),
    invalidates: touchedByPayroll,
    // The service refuses a second request for the same row, so its status is checked instead.
    retry: async ({ id, action }) =>
      (await listPayroll()).find((row) => row.id === id && row.status === STATUS_AFTER[action]),
  }),
  adjustWallet: defineChange({
    send: (adjustment: NewAdjustment, key: string): Promise<unknown> =>
      post('/api/v1/hrm/wallet-adjust/', { ...adjustment, idempotency_key: `manual:${key}` }),
    invalidates: () => [['hrm', 'adjustments'], ['wallet']],
    // The key alone doesn't tell which of two adjustments was processed.
    retry: newIn(
      (_: NewAdjustment) => listWalletAdjustments(),
      ({ type, ...adjustment }, { direction, ...sent }) =>
        type === direction && containsValues(adjustment, sent),
    ),
  }),
};

/** Two decimals without thousands separators. Text that isn't a number is returned unchanged. */
export const formatPayrollAmount = (amount: string | number) =>
  Number.isFinite(Number(amount)) ? Number(amount).toFixed(2) : String(amount);
