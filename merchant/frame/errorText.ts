import { ApiError } from './client';
import { i18n } from './i18n';

/** What a page shows of a failed call: the service's own text, else the fallback. */
export function errorText(error: unknown, fallback: string = i18n.t('common.error')): string {
  return error instanceof ApiError ? error.message : fallback;
}
