import type { ReactNode } from 'react';
import { failureText } from '../../failures/failureText';

/** The query of the choices, whose data may be a page with `results`. */
interface Choices<Row> {
  data: readonly Row[] | { results: readonly Row[] } | undefined;
  error: unknown;
  isPending: boolean;
  refetch(options: { cancelRefetch: boolean }): unknown;
}

/**
 * A field's choices from a query. Spread `field` onto it: it then shows if they could not be loaded, and loads them
 * again on focus. `ownError`: the form's own error for the field.
 */
export function getChoices<Row>({ data, error, isPending, refetch }: Choices<Row>, ownError?: ReactNode) {
  const all = (data && 'results' in data ? data.results : data) ?? [];
  const isMissing = error !== null && data === undefined;
  const retry = () => isMissing && void refetch({ cancelRefetch: false });
  return {
    all,
    field: {
      loading: isPending,
      error: ownError || (isMissing && failureText(error)),
      // In the capture phase, so that the field keeps its own handlers. Also on a press, if the field has the focus
      // already.
      onFocusCapture: retry,
      onPointerDownCapture: retry,
    },
  };
}
