import type { TFunction } from 'i18next';
import { failureText } from '../../../../../common/failures/failureText';
import { ApiError } from '../../../../../common/office/calls/ApiError';

/** Error message of a failed status change. Names both statuses if the rules forbid it. */
export function transitionFailure(error: unknown, t: TFunction): string {
  if (!(error instanceof ApiError) || error.code !== 'invalid_transition') return failureText(error);
  const { from, to } = (error.details ?? {}) as { from?: string; to?: string };
  return t('orders.invalidTransition', { from: from ?? '?', to: to ?? '?', message: error.message });
}
