import type { TFunction } from 'i18next';
import { isRestarting } from '../../../api/inbox/conversations';

/**
 * The error to show if the inbox can't be loaded. If the service is restarting, requests are retried automatically.
 */
export const loadFailure = (error: unknown, t: TFunction) =>
  isRestarting(error) ? t('inbox.transientLoadError') : error;
