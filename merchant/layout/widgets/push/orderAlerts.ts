import { createPushSubscriber, type PushResult, pushFailure } from '../../../../common/notices/push';
import { PUSH_ENDPOINT_KEYS } from '../../../../common/session/personalKeys';
import { registerServiceWorker, serviceWorkerScope } from '../../../frame/worker';
import {
  ACCOUNT_REQUIRED,
  disableNativePush,
  enableNativePush,
  isNativePushOn,
  nativePushPlugin,
} from './nativePush';

const browserPush = createPushSubscriber({
  product: 'crm',
  endpointKey: PUSH_ENDPOINT_KEYS.merchant,
  scope: serviceWorkerScope,
  register: registerServiceWorker,
  attempts: 1,
  accountRequiredText: ACCOUNT_REQUIRED,
});

/** Alerts of new orders on this device: by the phone's push service in the phone app, else by the browser's. */
export const orderAlerts = {
  async enable(): Promise<PushResult> {
    const plugin = nativePushPlugin();
    return plugin ? enableNativePush(plugin).catch(pushFailure) : browserPush.enable();
  },
  async isOn(): Promise<boolean> {
    return nativePushPlugin() ? isNativePushOn() : browserPush.isOn();
  },
  async disable(): Promise<void> {
    const plugin = nativePushPlugin();
    return plugin ? disableNativePush(plugin) : browserPush.disable();
  },
};
