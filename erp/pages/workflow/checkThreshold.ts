import type { useTranslation } from '../../frame/useTranslation';
import { isValidAmount } from '../../shared/amounts';

/** The error message for an approval threshold, or null. A threshold of 0 means that approval is always needed. */
export function checkThreshold(text: string, t: ReturnType<typeof useTranslation>['t']): string | null {
  if (text.trim() === '' || !(Number(text) >= 0)) return t('workflow.rules.validation.thresholdInvalid');
  return isValidAmount(text.trim()) ? null : t('common.validation.invalidAmount');
}
