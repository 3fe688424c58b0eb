import { useQuery } from '@tanstack/react-query';
import { getChoices } from '../../../common/office/form/getChoices';
import { type AccountType, accountLabel, chartQueries, isMoneyAccount } from '../../api/books/chart';
import { IdSelect, type IdSelectProps } from './IdSelect';

interface AccountSelectProps extends IdSelectProps {
  /** Only accounts that hold money: cash, banks, cards, mobile wallets. */
  money?: boolean;
  types?: readonly AccountType[];
  /** Shows the English names of the accounts in every language. */
  isEnglish?: boolean;
}

/** Selects an account of the chart. An inactive one is only offered if it is already selected. */
export function AccountSelect({ money = false, types, isEnglish = false, ...select }: AccountSelectProps) {
  const accounts = useQuery(chartQueries.accounts());
  const choices = (accounts.data ?? [])
    .filter(
      (account) =>
        account.id === select.value ||
        (account.active &&
          (!money || isMoneyAccount(account)) &&
          (!types || types.includes(account.acct_type))),
    )
    .map((account) => ({
      id: account.id,
      label: isEnglish ? `${account.code} — ${account.name}` : accountLabel(account),
      otherName: (isEnglish && account.name_bn) || account.name,
    }));
  return <IdSelect {...select} {...getChoices(accounts, select.error).field} choices={choices} />;
}
