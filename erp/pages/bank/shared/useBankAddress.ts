import { useEffect } from 'react';
import { useSearchParams } from 'react-router';
import type { ReconcilableAccount } from '../../../api/treasury/bank';

export const BANK_TABS = ['accounts', 'import', 'workspace', 'aging', 'rules', 'archive'] as const;
export type BankTab = (typeof BANK_TABS)[number];

interface BankView {
  tab: BankTab;
  account: number;
  /** Null for all of the account's statements. */
  import: number | null;
}

/** The open tab, account and statement are in the URL, so that reloads and links restore them. */
export function useBankAddress(accounts: readonly ReconcilableAccount[]) {
  const [address, setAddress] = useSearchParams();
  const [first] = accounts;
  const accountId = Number(address.get('account'));
  const tabName = address.get('tab') as BankTab;

  function go(changes: Partial<BankView>, options?: { replace: boolean }) {
    setAddress((current) => {
      const next = new URLSearchParams(current);
      for (const [name, value] of Object.entries(changes)) {
        if (value === null) next.delete(name);
        else next.set(name, String(value));
      }
      return next;
    }, options);
  }

  const isMissing = first !== undefined && !address.has('account');
  // biome-ignore lint/correctness/useExhaustiveDependencies: fills the address in once, whatever else changes
  useEffect(() => {
    if (isMissing) go({ account: first.account_id, tab: tabName ?? 'accounts' }, { replace: true });
  }, [isMissing]);

  return {
    tab: BANK_TABS.includes(tabName) ? tabName : 'accounts',
    account: accounts.find(({ account_id }) => account_id === accountId) ?? first ?? null,
    importId: Number(address.get('import')) || null,
    go,
  };
}

export interface BankTabProps {
  accounts: readonly ReconcilableAccount[];
  /** False until the accounts are loaded. */
  isLoaded: boolean;
  /** The selected account, shared by all tabs. */
  account: ReconcilableAccount | null;
  importId: number | null;
  go(changes: Partial<BankView>): void;
}
