import { useEffect } from 'react';

/**
 * Leaves a bucket that has no tab any more, or never had one here, for the first that has. `codes` is empty while
 * nobody knows them.
 */
export function useValidBucket(
  bucket: string,
  codes: readonly string[],
  onLeave: (code: string) => void,
): void {
  const [first] = codes;
  const isGone = first !== undefined && !codes.includes(bucket);
  useEffect(() => {
    if (isGone) onLeave(first);
  });
}
