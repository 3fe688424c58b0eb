import type { ReactNode } from 'react';
import { failureText } from '../../failures/failureText';

/** A reading of the choices, which may come as the first page of many. */
interface Choices<Row> {
  data: readonly Row[] | { results: readonly Row[] } | undefined;
  error: unknown;
  isPending: boolean;
  refetch(options: { cancelRefetch: boolean }): unknown;
}

/**
 * What a field offers. `field` goes onto it: choices that could not be loaded never look like none, and are asked for
 * again as soon as somebody comes to the field. `told`: what the form has to say about it.
 */
export function offered<Row>({ data, error, isPending, refetch }: Choices<Row>, told?: ReactNode) {
  const all = (data && 'results' in data ? data.results : data) ?? [];
  const isMissing = error !== null && data === undefined;
  const readAgain = () => isMissing && void refetch({ cancelRefetch: false });
  return {
    all,
    field: {
      loading: isPending,
      error: told || (isMissing && failureText(error)),
      // Beside what the form itself does then. A press counts too, where the field has the focus already.
      onFocusCapture: readAgain,
      onPointerDownCapture: readAgain,
    },
  };
}
