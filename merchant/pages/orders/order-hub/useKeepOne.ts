import { notifications } from '@mantine/notifications';
import { useTranslation } from 'react-i18next';
import { errorText } from '../../../../common/office/calls/errorText';
import { showErrorToast } from '../../../../common/office/toasts';
import { recycleDuplicatesKeepOne } from '../../../api/orders/orderHub';
import { listOrderIds } from '../../../api/orders/orders';
import { hubFilterParams } from './hubView';
import { useOrderHubContext } from './OrderHubProvider';

/** The most orders that one look at the extras names. */
const MOST_IDS = 200;

/**
 * Narrows the board to the orders that would go if only the newest of each phone stayed. Nothing is changed; what
 * becomes of them is chosen afterwards.
 */
export function useKeepOne() {
  const { t } = useTranslation();
  const { view, setKeepOneRestIds } = useOrderHubContext();
  const note = (message: string) => notifications.show({ color: 'yellow', message });

  async function findExtras() {
    const { workflow, columnKey, duplicatesScope } = view;
    const dryRun = await recycleDuplicatesKeepOne({
      workflow_code: workflow,
      workflow_column_key: columnKey,
      duplicates_scope: duplicatesScope,
      keep: 'newest',
      dry_run: true,
    });
    const extras = dryRun.rest_ids ?? dryRun.recycle_ids ?? [];
    if (extras.length === 0) return note(t('orders.keepOneNoExtras'));

    const shown = await listOrderIds({
      ...hubFilterParams(view),
      ids: extras,
      limit: Math.min(extras.length, MOST_IDS),
    });
    if (shown.ids.length === 0) return note(t('orders.keepOneNoFilteredExtras'));

    setKeepOneRestIds(shown.ids, view);
    if (dryRun.truncated || shown.truncated) {
      note(t('orders.keepOneCapped', { count: shown.ids.length, kept: dryRun.kept }));
    }
  }

  return async function keepOne() {
    if (['all', 'all_couriered'].includes(view.columnKey)) return note(t('orders.keepOneVirtualColumn'));
    try {
      await findExtras();
    } catch (error) {
      showErrorToast(errorText(error, t('orders.keepOneFailed')));
    }
  };
}
