import { createPushSubscriber, type PushResult } from '../../../common/notices/push';
import { PUSH_ENDPOINT_KEYS } from '../../../common/session/personalKeys';
import { registerServiceWorker, serviceWorkerScope } from '../../frame/worker';

const alerts = createPushSubscriber({
  product: 'erp',
  endpointKey: PUSH_ENDPOINT_KEYS.erp,
  scope: serviceWorkerScope,
  register: registerServiceWorker,
  attempts: 2,
  accountRequiredText: 'Account session required to enable push notifications',
});

/** Alerts on this device when important data is deleted. */
export const deletionAlerts = {
  ...alerts,
  async enable(): Promise<PushResult> {
    const result = await alerts.enable();
    return result.status === 'error' ? { ...result, detail: pushErrorText(result.detail) } : result;
  },
};

/** Browsers give only a vague message if their push service can't be reached. */
function pushErrorText(message: string): string {
  if (!/push service/i.test(message)) return message;
  const isBrave = 'brave' in navigator || /brave/i.test(navigator.userAgent);
  return isBrave
    ? 'Push service is blocked in this browser. In Brave: Settings → Privacy → enable “Use Google services for push messaging”. Or try Chrome/Edge.'
    : 'Browser push service failed (Chrome/Edge need Google push connectivity). Check that notifications are allowed for this site, disable blockers, or try Chrome.';
}
