import type { TFunction } from 'i18next';
import { isValidAmount } from '../../shared/amounts';

/** What is wrong with an amount of money that changes hands. */
export function checkAmount(amount: string, t: TFunction<'erp'>): string | null {
  if (!(Number(amount) > 0)) return t('arledger.validation.amountPositive');
  return isValidAmount(amount) ? null : t('common.validation.invalidAmount');
}
