import type { QueryClient } from '@tanstack/react-query';
import { newestOf } from '../../calls/retry';
import type { LastPress, Stored } from '../../calls/sendOnce';
import type { Change } from './defineChange';
import { forgetEdits } from './mergeEdit';

/** Invalidates the queries that a change touches; resolves when they have been read again. */
export const invalidateChanged = (queryClient: QueryClient, change: Change<never, unknown>, input: unknown) =>
  Promise.all(
    change.invalidates(input as never).map((queryKey) => queryClient.invalidateQueries({ queryKey })),
  );

const FRESH_MS = 300_000;

/**
 * The newest id in the new record's list if the page has just read it, so that a press needn't wait for a long list.
 */
function newestShown(queryClient: QueryClient, { list }: Change<never, unknown>): number | undefined {
  const queries = list ? queryClient.getQueryCache().getAll() : [];
  const query = queries.find(({ options }) => options.queryFn === list);
  if (!query || query.isStaleByTime(FRESH_MS)) return undefined;
  return newestOf(query.state.data as { id: number }[]);
}

interface Done<Answer> extends Stored<Answer> {
  /** Resolves when the page shows the change. */
  reading: Promise<unknown>;
}

/** Sends a change for which there is no single button, such as in one of many rows. Everywhere else use `useChange`. */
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
    return { ...stored, reading: invalidateChanged(queryClient, change, input).then(forgetEdits) };
  } catch (error) {
    // The refusal may be due to a colleague's change.
    void invalidateChanged(queryClient, change, input);
    throw error;
  }
}
