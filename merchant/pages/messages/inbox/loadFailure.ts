import type { TFunction } from 'i18next';
import { isRestarting } from '../../../api/inbox/conversations';

/** Why the inbox isn't there; a service that restarts is asked again by itself. */
export const loadFailure = (error: unknown, t: TFunction) =>
  isRestarting(error) ? t('inbox.transientLoadError') : error;
