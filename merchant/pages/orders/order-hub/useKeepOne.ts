import { notifications } from '@mantine/notifications';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { failureText } from '../../../../common/failures/failureText';
import { showErrorToast } from '../../../../common/office/toasts';
import { filterOrderIds, recycleDuplicatesKeepOne } from '../../../api/orders/bulkOrders';
import { MAX_ORDERS_PER_REQUEST } from '../../../api/orders/orderHub';
import { hubListParams, selectedColumn } from './hubView';
import { useOrderHubContext } from './OrderHubProvider';

/**
 * Lists the duplicates without the newest order of each phone number. No order is changed: the user decides afterwards
 * what to do with the listed ones.
 */
export function useKeepOne() {
  const { t } = useTranslation();
  const { view, pick } = useOrderHubContext();
  const [isSearching, setIsSearching] = useState(false);
  const column = selectedColumn(view);
  const note = (message: string) => notifications.show({ color: 'yellow', message });

  async function findExtras() {
    const dryRun = await recycleDuplicatesKeepOne({
      workflow_code: view.workflow,
      workflow_column_key: column,
      duplicates_scope: view.duplicates_scope,
      keep: 'newest',
      dry_run: true,
    });
    const duplicateIds = dryRun.rest_ids ?? dryRun.recycle_ids ?? [];
    if (duplicateIds.length === 0) return note(t('orders.keepOneNoExtras'));

    const found = await filterOrderIds(duplicateIds, hubListParams(view));
    const shown = found.slice(0, MAX_ORDERS_PER_REQUEST);
    if (shown.length === 0) return note(t('orders.keepOneNoFilteredExtras'));

    pick(shown, view);
    if (dryRun.truncated || found.length > shown.length) {
      note(t('orders.keepOneCapped', { count: shown.length, kept: dryRun.kept }));
    }
  }

  async function keepOne() {
    if (['all', 'all_couriered'].includes(column)) return note(t('orders.keepOneVirtualColumn'));
    setIsSearching(true);
    try {
      await findExtras();
    } catch (error) {
      showErrorToast(failureText(error, t('orders.keepOneFailed')));
    }
    setIsSearching(false);
  }

  return { keepOne, isSearching };
}
