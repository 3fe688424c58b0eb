import { IdSelect } from '../../../shared/pickers/IdSelect';
import type { BankTabProps } from './useBankAddress';

/** Selects the account for all tabs. */
export const BankAccountSelect = ({ accounts, account, go }: BankTabProps) => (
  <IdSelect
    isView
    label="Bank / Mobile Account"
    placeholder="Select account"
    flex="0 1 320px"
    maw={320}
    clearable={false}
    dir="auto"
    value={account?.account_id ?? null}
    onChange={(id) => id !== null && go({ account: id })}
    choices={accounts.map(({ account_id, code, name }) => ({ id: account_id, label: `${code} — ${name}` }))}
  />
);
