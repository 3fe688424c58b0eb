import { useEffect } from 'react';
import { useSearchParams } from 'react-router';
import type { ReconcilableAccount } from '../../../api/treasury/bank';

export const BANK_TABS = ['accounts', 'import', 'workspace', 'aging', 'rules', 'archive'] as const;
export type BankTab = (typeof BANK_TABS)[number];

interface BankPlace {
  tab: BankTab;
  account: number;
  /** Null for all of the account's statements. */
  import: number | null;
}

/** The open tab, account and statement are in the URL, so that reloads and links restore them. */
export function useBankAddress(accounts: readonly ReconcilableAccount[]) {
  const [address, setAddress] = useSearchParams();
  const [first] = accounts;
  const asked = Number(address.get('account'));
  const given = address.get('tab') as BankTab;

  function go(changes: Partial<BankPlace>, options?: { replace: boolean }) {
    setAddress((last) => {
      const next = new URLSearchParams(last);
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
    if (isMissing) go({ account: first.account_id, tab: given ?? 'accounts' }, { replace: true });
  }, [isMissing]);

  return {
    tab: BANK_TABS.includes(given) ? given : 'accounts',
    account: accounts.find(({ account_id }) => account_id === asked) ?? first ?? null,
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
  go(changes: Partial<BankPlace>): void;
}
