import { createPushSubscriber } from '../../common/push';
import { APP_BASE_PATH, registerServiceWorker } from './worker';

/** The hub's alerts in this browser. */
export const accountPush = createPushSubscriber({
  product: 'account',
  endpointKey: 'brimvale-account-push-endpoint',
  scope: () => APP_BASE_PATH,
  register: registerServiceWorker,
  attempts: 2,
  accountRequiredText: 'Sign in to Brimvale Account first, then try again.',
});
