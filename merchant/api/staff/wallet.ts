import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { formatBnDate } from '../../../common/office/values/dates';
import { containsValues } from '../../../common/values/containsValues';
import { get, patch, post } from '../request';

/** Staff wallets: earnings, withdrawals, and their management. */

export type WithdrawalStatus = 'pending' | 'approved' | 'paid' | 'rejected' | 'cancelled';

export interface WalletSummary {
  balance: string;
  total_credited: string;
  total_debited: string;
  min_withdraw_amount: string;
  withdrawals_enabled: boolean;
  /** The unsettled withdrawal request. There can only be one at a time. */
  open_withdrawal: { amount: string; status: WithdrawalStatus } | null;
  /** May decide others' requests and change the settings. */
  can_manage: boolean;
  user_name: string;
}

export interface WalletTransaction {
  id: number;
  type: 'credit' | 'debit';
  amount: string;
  /** A code; its text is `wallet.reason.<code>`. */
  reason: string;
  balance_after: string;
  created_at: string;
}

export interface WithdrawalRequest {
  id: number;
  /** The requesting user. Missing in the user's own list. */
  user_id?: number;
  user_name?: string;
  amount: string;
  method: string | null;
  note: string;
  status: WithdrawalStatus;
  created_at: string;
}

interface Results<Row> {
  results: Row[];
}

export const getMyWallet = () => get<WalletSummary>('/api/v1/my/wallet/');
export const listWalletTransactions = (limit = 50) =>
  get<Results<WalletTransaction>>(`/api/v1/my/wallet/transactions/?limit=${limit}`);
export const listMyWithdrawals = () => get<Results<WithdrawalRequest>>('/api/v1/my/wallet/withdrawals/');
/** `status` can be several statuses, separated by commas. */
export const listWithdrawalRequests = (status?: string) =>
  get<Results<WithdrawalRequest>>(`/api/v1/wallet/withdrawals/${status ? `?status=${status}` : ''}`);

const STATUS_AFTER = { approve: 'approved', paid: 'paid', reject: 'rejected' } as const;
/** Requests that managers still have to process. */
const OPEN_STATUSES = 'pending,approved';

export const walletQueries = {
  mine: () => queryOptions({ queryKey: ['wallet', 'mine'], queryFn: getMyWallet }),
  transactions: () => queryOptions({ queryKey: ['wallet', 'txns'], queryFn: () => listWalletTransactions() }),
  myWithdrawals: () => queryOptions({ queryKey: ['wallet', 'withdrawals'], queryFn: listMyWithdrawals }),
  queue: () =>
    queryOptions({ queryKey: ['wallet', 'admin'], queryFn: () => listWithdrawalRequests(OPEN_STATUSES) }),
};

const invalidates = () => [['wallet']];
export const walletChanges = {
  withdraw: defineChange({
    send: (request: { amount: string; method?: string; note: string }): Promise<unknown> =>
      post('/api/v1/my/wallet/withdrawals/', request),
    invalidates,
    retry: newIn(async () => (await listMyWithdrawals()).results, containsValues),
  }),
  cancel: defineChange({
    send: (id: number): Promise<unknown> => post(`/api/v1/my/wallet/withdrawals/${id}/cancel/`),
    invalidates,
    retry: async (id) =>
      (await listMyWithdrawals()).results.find(
        (request) => request.id === id && request.status === 'cancelled',
      ),
  }),
  decide: defineChange({
    send: ({ id, action }: { id: number; action: keyof typeof STATUS_AFTER }): Promise<unknown> =>
      post(`/api/v1/wallet/withdrawals/${id}/decision/`, { action }),
    invalidates,
    retry: async ({ id, action }) =>
      (await listWithdrawalRequests()).results.find(
        (request) => request.id === id && request.status === STATUS_AFTER[action],
      ),
  }),
  saveSettings: defineChange({
    /** `withdrawals_enabled` is always sent: if unchanged, with its current value. */
    send: async (changes: { min_withdraw_amount?: string; withdrawals_enabled?: boolean }) =>
      patch('/api/v1/wallet/settings/', {
        ...changes,
        withdrawals_enabled: changes.withdrawals_enabled ?? (await getMyWallet()).withdrawals_enabled,
      }),
    invalidates,
    retry: 'idempotent',
  }),
};

export const WITHDRAWAL_STATUS_COLORS: Readonly<Record<WithdrawalStatus, string>> = {
  pending: 'orange',
  approved: 'blue',
  paid: 'teal',
  rejected: 'red',
  cancelled: 'gray',
};
export const WITHDRAWAL_METHODS = ['bKash', 'Nagad', 'Rocket', 'Bank', 'Cash'];

/** The number printed on the wallet's card: 4100 •••• •••• 0042. */
export const maskedWalletCardNumber = (userId: number) => `4100 •••• •••• ${String(userId).padStart(4, '0')}`;

/** The date in Bengali, or a dash if it is missing or invalid. */
export const formatDateBnOrDash = (time: string | null | undefined) =>
  Number.isNaN(Date.parse(time ?? '')) ? '—' : formatBnDate(time);
