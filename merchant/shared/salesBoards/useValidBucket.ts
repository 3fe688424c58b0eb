import { notifications } from '@mantine/notifications';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import type { DataQueues } from './useSalesBoard';

/**
 * Leaves a bucket that has no tab any more, or never had one here, for the first that has. `codes` is empty while
 * nobody knows them. Whoever has just filled a data queue is told why they don't see it.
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
    // The board may be drawn again before it has moved.
    notifications.show({ id: bucket, color: 'yellow', message, autoClose: 10_000 });
  });
}
