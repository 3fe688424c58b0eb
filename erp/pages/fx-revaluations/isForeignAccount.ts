import type { Account } from '../../api/chart';

/** The books are kept in taka. */
export const isForeignAccount = ({ currency_code, active }: Pick<Account, 'currency_code' | 'active'>) =>
  active && Boolean(currency_code) && currency_code !== 'BDT';
