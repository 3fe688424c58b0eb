import type { UseQueryResult } from '@tanstack/react-query';

/**
 * Something that has to be known before a button may be pressed. While it is loading and when it could not be loaded,
 * the answer is "unknown": the button stays off, and a `FailureAlert` with `query.refetch` offers another try.
 */
export function answerOf<Data>(
  query: Pick<UseQueryResult<Data>, 'data' | 'isError' | 'isPlaceholderData'>,
  isSo: (data: Data) => boolean,
): 'yes' | 'no' | 'unknown' {
  if (query.data === undefined || query.isError || query.isPlaceholderData) return 'unknown';
  return isSo(query.data) ? 'yes' : 'no';
}
