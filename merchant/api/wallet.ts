import { formatBnDate } from '../../common/office/values/dates';
import { get, patch, post } from './request';

/** The money that staff have earned and draw out, and the managers' side of it. */

export type WithdrawalStatus = 'pending' | 'approved' | 'paid' | 'rejected' | 'cancelled';

export interface WalletSummary {
  balance: string;
  total_credited: string;
  total_debited: string;
  min_withdraw_amount: string;
  withdrawals_enabled: boolean;
  /** The request that is not settled yet; a second one has to wait for it. */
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
  /** Who asked; the member's own list does without. */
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
export const requestWithdrawal = (request: { amount: string; method?: string; note: string }) =>
  post('/api/v1/my/wallet/withdrawals/', request);
export const cancelWithdrawal = (id: number) => post(`/api/v1/my/wallet/withdrawals/${id}/cancel/`);

/** `status` may join several with commas. */
export const listWithdrawalRequests = (status?: string) =>
  get<Results<WithdrawalRequest>>(`/api/v1/wallet/withdrawals/${status ? `?status=${status}` : ''}`);
export const decideWithdrawal = (id: number, action: 'approve' | 'paid' | 'reject') =>
  post(`/api/v1/wallet/withdrawals/${id}/decision/`, { action });
export const updateWalletSettings = (settings: {
  min_withdraw_amount?: string;
  withdrawals_enabled: boolean;
}) => patch('/api/v1/wallet/settings/', settings);

export const walletKeys = {
  all: ['wallet'],
  mine: () => ['wallet', 'mine'],
  transactions: (limit?: number) => ['wallet', 'txns', limit ?? ''],
  withdrawals: () => ['wallet', 'withdrawals'],
  adminWithdrawals: (status = '') => ['wallet', 'admin', status],
  settings: () => ['wallet', 'settings'],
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

/** The day in Bengali; a dash for what is no date. */
export const formatDateBnOrDash = (time: string | null | undefined) =>
  Number.isNaN(Date.parse(time ?? '')) ? '—' : formatBnDate(time);
