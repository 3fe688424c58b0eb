import { createPushSubscriber } from '../../common/notices/push';
import { PUSH_ENDPOINT_KEYS } from '../../common/session/personalKeys';
import { APP_BASE_PATH, registerServiceWorker } from './worker';

/** The hub's push notifications in this browser. */
export const accountPush = createPushSubscriber({
  product: 'account',
  endpointKey: PUSH_ENDPOINT_KEYS.account,
  scope: () => APP_BASE_PATH,
  register: registerServiceWorker,
  attempts: 2,
  accountRequiredText: 'Sign in to Brimvale Account first, then try again.',
});
