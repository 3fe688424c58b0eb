import { ApiError } from '../frame/client';

interface Making<Input, Item, Answer> {
  make(input: Input): Promise<Answer>;
  /** Where what was made is to be found. */
  list(input: Input): Promise<readonly Item[]>;
  isIt(item: Item, input: Input): boolean;
  /** What the lost answer would have been. */
  answerFor(item: Item): Answer;
}

/**
 * Makes a record once, however often somebody presses: after an attempt that nobody answered the next one looks first
 * whether such a record has come to those that were there.
 */
export function makeOnce<Input, Item extends { id: number }, Answer>({
  make,
  list,
  isIt,
  answerFor,
}: Making<Input, Item, Answer>) {
  /** By what was asked for: the records that were there before, if they could be read. */
  const unanswered = new Map<string, ReadonlySet<number> | null>();

  return async (input: Input): Promise<Answer> => {
    const name = JSON.stringify(input);
    const before = unanswered.get(name);
    const items = await list(input).catch((error: unknown) => {
      // What may be done already is not done again unseen.
      if (before) throw error;
      return null;
    });
    const made = before && items?.find((item) => !before.has(item.id) && isIt(item, input));
    if (made) {
      unanswered.delete(name);
      return answerFor(made);
    }
    unanswered.set(name, before ?? (items && new Set(items.map(({ id }) => id))));
    try {
      const answer = await make(input);
      unanswered.delete(name);
      return answer;
    } catch (error) {
      // A gateway's page says nothing about what the service did.
      if (error instanceof ApiError && error.isExplained) unanswered.delete(name);
      throw error;
    }
  };
}
