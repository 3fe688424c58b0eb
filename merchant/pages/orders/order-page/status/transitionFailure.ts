import type { TFunction } from 'i18next';
import { ApiError } from '../../../../../common/office/calls/ApiError';
import { errorText } from '../../../../../common/office/calls/errorText';

/** Why an order did not take a status, with both statuses where the rules forbid the change. */
export function transitionFailure(error: unknown, t: TFunction): string {
  if (!(error instanceof ApiError) || error.code !== 'invalid_transition') return errorText(error);
  const { from, to } = (error.details ?? {}) as { from?: string; to?: string };
  return t('orders.invalidTransition', { from: from ?? '?', to: to ?? '?', message: error.message });
}
