import type { Account } from '../../api/books/chart';

interface AccountFilter {
  q: string;
  /** Empty for all types. */
  acct_type: string;
  status: string;
}

/** The accounts that match the filter, in the service's order. */
export function filterAccounts(
  accounts: readonly Account[],
  { q, acct_type, status }: AccountFilter,
): readonly Account[] {
  const search = q.trim().toLowerCase();
  return accounts.filter(
    (account) =>
      [account.code, account.name, account.name_bn ?? ''].some((text) =>
        text.toLowerCase().includes(search),
      ) &&
      (!acct_type || account.acct_type === acct_type) &&
      (!status || account.active === (status === 'active')),
  );
}
