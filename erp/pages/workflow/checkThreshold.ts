import type { useTranslation } from '../../frame/useTranslation';
import { isValidAmount } from '../../shared/amounts';

/** What is wrong with the amount from which on somebody has to agree; 0 means always. */
export function checkThreshold(text: string, t: ReturnType<typeof useTranslation>['t']): string | null {
  if (text.trim() === '' || !(Number(text) >= 0)) return t('workflow.rules.validation.thresholdInvalid');
  return isValidAmount(text.trim()) ? null : t('common.validation.invalidAmount');
}
