import type { NotificationData } from '@mantine/notifications';
import { t } from '../../../frame/useTranslation';

/** The same notification id for all entries, as several notifications would cover the fields. */
export const POSTED = 'entry-posted';

/** The notification after an entry was posted. */
export function postedNotice(response: {
  asset_id?: number | null;
  suggest_register_asset?: boolean;
}): NotificationData {
  if (response.asset_id) {
    return {
      color: 'green',
      title: t('entries.create.notification.assetRegisteredTitle'),
      message: t('entries.create.notification.assetRegisteredMessage', { id: response.asset_id }),
    };
  }
  if (response.suggest_register_asset) {
    return {
      color: 'orange',
      title: t('entries.create.notification.expenseAssetTitle'),
      message: t('entries.create.notification.expenseAssetMessage'),
    };
  }
  return {
    id: POSTED,
    color: 'green',
    title: t('entries.create.notification.successTitle'),
    message: t('entries.create.notification.postedMessage'),
  };
}
