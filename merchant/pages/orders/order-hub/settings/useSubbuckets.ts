import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { orderKeys } from '../../../../api/orders';
import { listIncompleteSubbuckets, updateIncompleteSubbucket } from '../../../../api/orderWorkflows';

export type Subbuckets = ReturnType<typeof useSubbuckets>;

interface SubbucketsOptions {
  enabled: boolean;
  onFailure: (message: string | null) => void;
}

/** The parts of the column `incomplete`, and the switch that hides one and brings it back. */
export function useSubbuckets({ enabled, onFailure }: SubbucketsOptions) {
  const { t } = useTranslation();
  const queryKey = orderKeys.incompleteSubbuckets();
  const list = useQuery({ queryKey, queryFn: listIncompleteSubbuckets, enabled });
  const visibility = useSentChange(
    ({ code, active }: { code: string; active: boolean }) => updateIncompleteSubbucket(code, { active }),
    {
      touches: [queryKey],
      onFailure,
      onDone: (_, { active }) =>
        showSuccessToast(t(active ? 'orders.columnRestored' : 'orders.columnHidden')),
    },
  );
  return { list, visibility };
}
