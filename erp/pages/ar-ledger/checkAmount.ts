import type { TFunction } from 'i18next';
import { isValidAmount } from '../../shared/amounts';

/** The error message for an amount that has to be positive, or null. */
export function checkAmount(amount: string, t: TFunction<'erp'>): string | null {
  if (!(Number(amount) > 0)) return t('arledger.validation.amountPositive');
  return isValidAmount(amount) ? null : t('common.validation.invalidAmount');
}
