import { type Account, isMoneyAccount } from '../../../api/books/chart';
import { loadLastAccount, loadLastCategory } from '../../../frame/session';

export const lastChoices = () => ({
  lastCategory: { income: loadLastCategory('income'), expense: loadLastCategory('expense') },
  lastAccount: loadLastAccount(),
});

export const moneyAccountsIn = (accounts: readonly Account[] = []) =>
  accounts.filter((one) => one.active && isMoneyAccount(one));
