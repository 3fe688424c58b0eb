import { notifications } from '@mantine/notifications';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import type { DataQueues } from './useSalesBoard';

/**
 * Changes to the first tab if the current bucket has none. `codes` is empty until the tabs are loaded. If the bucket
 * is a data queue, a notification explains why it isn't shown.
 */
export function useValidBucket(
  bucket: string,
  codes: readonly string[],
  { all, seesAll }: DataQueues,
  onLeave: (code: string) => void,
): void {
  const { t } = useTranslation();
  const [first] = codes;
  const isGone = first !== undefined && !codes.includes(bucket);
  useEffect(() => {
    if (!isGone) return;
    onLeave(first);
    const queue = all.find(({ code }) => code === bucket)?.label;
    if (!queue) return;
    const message = t(seesAll ? 'upsellStatus.queueNotAssigned' : 'upsellStatus.queueOfOthers', { queue });
    // The id prevents duplicates, as the board may render again before the bucket has changed.
    notifications.show({ id: bucket, color: 'yellow', message, autoClose: 10_000 });
  });
}
