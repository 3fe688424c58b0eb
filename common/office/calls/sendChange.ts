import type { QueryClient } from '@tanstack/react-query';
import type { Wish } from '../../sendOnce';
import type { Change } from './defineChange';

/** Reads again what a change has touched; done when the page shows it. */
export const readAgain = (queryClient: QueryClient, change: Change<never, unknown>, input: unknown) =>
  Promise.all(change.touches(input as never).map((queryKey) => queryClient.invalidateQueries({ queryKey })));

/**
 * Makes a change from where there is no single button for it, such as one of many rows. Everywhere else it is
 * `useChange`.
 */
export async function sendChange<Input, Answer>(
  queryClient: QueryClient,
  change: Change<Input, Answer>,
  input: Input,
  wish?: Wish<Input>,
): Promise<Answer> {
  try {
    const answer = await change.run(input, wish);
    await readAgain(queryClient, change, input);
    return answer;
  } catch (error) {
    // Whoever changed it meanwhile may be the reason of the refusal.
    void readAgain(queryClient, change, input);
    throw error;
  }
}
