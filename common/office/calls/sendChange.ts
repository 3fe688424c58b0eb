import type { QueryClient } from '@tanstack/react-query';
import { newestOf, type Wish } from '../../sendOnce';
import { showNoticeToast } from '../toasts';
import { say } from '../words';
import type { Change } from './defineChange';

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

/**
 * Makes a change from where there is no single button for it, such as one of many rows. Everywhere else it is
 * `useChange`.
 */
export async function sendChange<Input, Answer>(
  queryClient: QueryClient,
  change: Change<Input, Answer>,
  input: Input,
  wish: Wish<Input> = {},
): Promise<Answer> {
  try {
    const seen = newestShown(queryClient, change) ?? wish.seen;
    if (seen !== undefined) wish.seen = seen;
    const answer = await change.run(input, wish);
    if (wish.isOlder) showNoticeToast(say('savedAtFirstPress'));
    await readAgain(queryClient, change, input);
    return answer;
  } catch (error) {
    // Whoever changed it meanwhile may be the reason of the refusal.
    void readAgain(queryClient, change, input);
    throw error;
  }
}
