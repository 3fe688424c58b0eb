import type { QueryClient } from '@tanstack/react-query';
import { newestOf } from '../../calls/newRecords';
import type { LastPress, Stored } from '../../calls/sendOnce';
import type { Change } from './defineChange';
import { forgetEdits } from './mergeEdit';

/** Reads again what a change has touched; done when the page shows it. */
export const readAgain = (queryClient: QueryClient, change: Change<never, unknown>, input: unknown) =>
  Promise.all(change.touches(input as never).map((queryKey) => queryClient.invalidateQueries({ queryKey })));

const FRESH_MS = 300_000;

/** A press does not wait for a long list that the page has read a moment ago. */
function newestShown(queryClient: QueryClient, { list }: Change<never, unknown>): number | undefined {
  const queries = list ? queryClient.getQueryCache().getAll() : [];
  const query = queries.find(({ options }) => options.queryFn === list);
  if (!query || query.isStaleByTime(FRESH_MS)) return undefined;
  return newestOf(query.state.data as { id: number }[]);
}

interface Done<Answer> extends Stored<Answer> {
  /** Ends when the page shows it. */
  reading: Promise<unknown>;
}

/**
 * Makes a change from where there is no single button for it, such as one of many rows. Everywhere else it is
 * `useChange`.
 */
export async function sendChange<Input, Answer>(
  queryClient: QueryClient,
  change: Change<Input, Answer>,
  input: Input,
  lastPress?: LastPress,
): Promise<Done<Answer>> {
  try {
    const stored = await change.run(input, {
      newest: newestShown(queryClient, change),
      ...(lastPress && { lastPress }),
    });
    return { ...stored, reading: readAgain(queryClient, change, input).then(forgetEdits) };
  } catch (error) {
    // A colleague's change meanwhile may be the reason of the refusal.
    void readAgain(queryClient, change, input);
    throw error;
  }
}
