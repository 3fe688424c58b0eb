import type { UseQueryResult } from '@tanstack/react-query';

/**
 * For a condition that enables a button. While it is loading, and if it could not be loaded, the result is "unknown":
 * the button stays disabled, and a `FailureAlert` with `query.refetch` offers to retry.
 */
export function checkQuery<Data>(
  query: Pick<UseQueryResult<Data>, 'data' | 'isError' | 'isPlaceholderData'>,
  check: (data: Data) => boolean,
): 'yes' | 'no' | 'unknown' {
  if (query.data === undefined || query.isError || query.isPlaceholderData) return 'unknown';
  return check(query.data) ? 'yes' : 'no';
}
