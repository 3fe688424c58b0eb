import type { UseQueryResult } from '@tanstack/react-query';
import { errorText } from '../calls/errorText';

/**
 * What a field offers. `field` goes onto it: when the choices could not be loaded it says so, and asks again as soon as
 * somebody comes to it.
 */
export function offered<Row>({
  data,
  error,
  refetch,
}: Pick<UseQueryResult<readonly Row[]>, 'data' | 'error' | 'refetch'>) {
  const isMissing = error !== null && data === undefined;
  return {
    all: data ?? [],
    field: { error: isMissing && errorText(error), onFocus: () => isMissing && void refetch() },
  };
}
