import { useDisclosure } from '@mantine/hooks';
import { notifications } from '@mantine/notifications';
import { useQuery } from '@tanstack/react-query';
import { checkQuery } from '../../../../common/office/calls/checkQuery';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import { chartQueries } from '../../../api/books/chart';
import { type Bill, billChanges } from '../../../api/purchases/bills';
import { useTranslation } from '../../../frame/useTranslation';
import { isAssetBill } from './isAssetBill';

/** Posts a bill. If it has an asset category, the user is first asked whether to register an asset. */
export function useBillPosting(bill: Bill) {
  const { t } = useTranslation();
  const [isRegistering, registering] = useDisclosure();
  const categories = useQuery(chartQueries.categories());
  const isAsset = bill.expense_category_code?.trim()
    ? checkQuery(categories, (all) => isAssetBill(bill, all))
    : 'no';
  const change = useChange(billChanges.postBill, {
    onDone({ asset_id, suggest_register_asset }) {
      registering.close();
      if (asset_id) showSuccessToast(t('ap.detail.notifications.postedWithAsset', { id: asset_id }));
      else if (suggest_register_asset) {
        notifications.show({
          color: 'orange',
          title: t('ap.detail.notifications.assetNotRegisteredTitle'),
          message: t('ap.detail.notifications.assetNotRegisteredMessage'),
        });
      } else showSuccessToast(t('ap.detail.notifications.posted'));
    },
  });
  return {
    change,
    isAsset,
    categories,
    isRegistering,
    registering,
    start: () => (isAsset === 'yes' ? registering.open() : change.press({ id: bill.id })),
  };
}
