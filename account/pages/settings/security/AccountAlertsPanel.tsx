import { PushOptInPanel } from '../../../../common/notices/PushOptInPanel';
import { accountPush } from '../../../frame/push';

const TEXTS = {
  title: 'Push notifications',
  hint: 'Get notified about important Account events on this device. Enable only when you choose — we never prompt on page load.',
  enable: 'Enable Account alerts',
  disable: 'Disable alerts',
  disabled: 'Account alerts turned off on this device.',
  disableFailed: 'Could not disable notifications.',
  outcome: {
    subscribed: 'Account alerts enabled on this device.',
    denied: 'Notification permission was blocked. Enable it in browser settings.',
    unsupported: 'Push notifications are not supported in this browser.',
    account_auth_required: 'Sign in to Brimvale Account first, then try again.',
    error: 'Could not enable notifications.',
  },
};

export const AccountAlertsPanel = () => (
  <PushOptInPanel alerts={accountPush} texts={TEXTS} goodColor="blue" />
);
