import { z } from 'zod';
import { int, textList } from '../../../core/fields';
import { decimalText } from '../../../crm/amounts';
import { amount, nonEmptyText } from '../../../crm/fields';
import {
  closeWithdrawal,
  openWithdrawal,
  requestWithdrawal,
  totalsOf,
  transactionsOf,
  walletSettings,
  withdrawalJson,
  withdrawals,
} from '../../../crm/staff/wallets';
import { userHasPermission } from '../../../crm/userPermissions';
import { crm } from '../../../services';

/** The user's own wallet, and withdrawals that managers approve or reject. */

const MANAGER = 'feature.hrm_manager';
const DECISIONS = { approve: 'approved', paid: 'paid', reject: 'rejected' } as const;

export default [
  crm.get('/api/v1/my/wallet/', {}, ({ company, user }) => {
    const { min_withdraw_amount, withdrawals_enabled } = company.get(walletSettings);
    const { balance, earned, drawn } = totalsOf(company, user.user_id);
    const open = openWithdrawal(company, user.user_id);
    return {
      balance: decimalText(balance),
      total_credited: decimalText(earned),
      total_debited: decimalText(drawn),
      min_withdraw_amount: decimalText(min_withdraw_amount),
      withdrawals_enabled,
      open_withdrawal: open ? { amount: decimalText(open.amount), status: open.status } : null,
      can_manage: userHasPermission(user, MANAGER),
      user_name: user.full_name,
    };
  }),

  crm.get('/api/v1/my/wallet/transactions/', { query: { limit: int } }, ({ company, user, query }) => ({
    results: transactionsOf(company, user.user_id)
      .reverse()
      .slice(0, query.limit)
      .map(({ amount: moved, balance, isDrawn: _, ...transaction }) => ({
        ...transaction,
        type: moved < 0 ? ('debit' as const) : ('credit' as const),
        amount: decimalText(Math.abs(moved)),
        balance_after: decimalText(balance),
      })),
  })),

  crm.get('/api/v1/my/wallet/withdrawals/', {}, ({ company, user }) => ({
    results: company
      .get(withdrawals)
      .filter(({ user_id }) => user_id === user.user_id)
      .map((request) => withdrawalJson(company, request))
      .reverse(),
  })),

  crm.post(
    '/api/v1/my/wallet/withdrawals/',
    { body: { amount, method: nonEmptyText.optional(), note: z.string() } },
    ({ company, user, body: { method = null, ...request } }) =>
      withdrawalJson(company, requestWithdrawal(company, user.user_id, { ...request, method })),
  ),

  crm.post('/api/v1/my/wallet/withdrawals/:id/cancel/', {}, ({ company, user, id }) =>
    withdrawalJson(company, closeWithdrawal(company, id, 'cancelled', user.user_id)),
  ),

  crm.get(
    '/api/v1/wallet/withdrawals/',
    { permission: MANAGER, query: { status: textList.optional() } },
    ({ company, query }) => ({
      results: company
        .get(withdrawals)
        .filter(({ status }) => !query.status || query.status.includes(status))
        .map((request) => withdrawalJson(company, request))
        .reverse(),
    }),
  ),

  crm.post(
    '/api/v1/wallet/withdrawals/:id/decision/',
    { permission: MANAGER, body: { action: z.enum(['approve', 'paid', 'reject']) } },
    ({ company, id, body }) => withdrawalJson(company, closeWithdrawal(company, id, DECISIONS[body.action])),
  ),

  crm.patch(
    '/api/v1/wallet/settings/',
    {
      permission: MANAGER,
      body: { min_withdraw_amount: amount.optional(), withdrawals_enabled: z.boolean() },
    },
    ({ company, body }) => {
      Object.assign(company.get(walletSettings), body);
      return {};
    },
  ),
];
