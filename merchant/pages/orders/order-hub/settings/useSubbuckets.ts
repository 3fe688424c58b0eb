import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { subbucketChanges, subbucketQueries } from '../../../../api/orders/orderWorkflows';

export type Subbuckets = ReturnType<typeof useSubbuckets>;

/** The subbuckets of the column `incomplete`, and the change that hides or restores one. */
export function useSubbuckets({ enabled }: { enabled: boolean }) {
  const { t } = useTranslation();
  const list = useQuery({ ...subbucketQueries.all(), enabled });
  const visibility = useChange(subbucketChanges.update, {
    onDone: (_, { active }) => showSuccessToast(t(active ? 'orders.columnRestored' : 'orders.columnHidden')),
  });
  return { list, visibility };
}
