import { useTranslation } from 'react-i18next';
import { PushOptInPanel as Panel } from '../../../common/notices/PushOptInPanel';
import { orderAlerts } from './push/orderAlerts';

export function PushOptInPanel() {
  const { t } = useTranslation();
  return (
    <Panel
      alerts={orderAlerts}
      texts={{
        title: t('shell.pushTitle'),
        hint: t('shell.pushHint'),
        enable: t('shell.pushEnable'),
        disable: t('shell.pushDisable'),
        disabled: t('shell.pushDisabled'),
        disableFailed: t('shell.pushError'),
        outcome: {
          subscribed: t('shell.pushEnabled'),
          denied: t('shell.pushDenied'),
          unsupported: t('shell.pushUnsupported'),
          account_auth_required: t('shell.pushAccountRequired'),
          error: t('shell.pushError'),
        },
      }}
    />
  );
}
