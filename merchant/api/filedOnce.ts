import { ApiError } from '../../common/office/calls/ApiError';
import { i18n } from '../frame/i18n';

interface Filing<Input, State> {
  send(input: Input): Promise<unknown>;
  /** Where the record will stand. */
  read(input: Input): Promise<State>;
  /** What this input has left behind between two readings, as people know it. */
  find(input: Input, before: State, now: State): string | undefined;
  /** Whose papers these are, such as the id of a supplier. */
  party(input: Input): number;
}

const isExplained = (error: unknown) => error instanceof ApiError && error.isExplained;

/**
 * For calls that know no key by which the service could count them once, though money or goods hang on them. What is
 * there is read before anything is sent, and compared with when an answer gets lost. Whoever presses again gets null as
 * the answer, or the number of what the first press had filed. Whoever has changed something in between is told of it
 * first, and can still send.
 */
export function filedOnce<Input, State>({ send, read, find, party }: Filing<Input, State>) {
  const unanswered = new Map<string, { input: Input; before: State }>();
  const ofParty = (input: Input) =>
    [...unanswered].filter(([, attempt]) => party(attempt.input) === party(input));

  return {
    again: 'keyed' as const,
    async send(input: Input, key: string): Promise<string | null> {
      const now = await read(input);
      for (const [name, attempt] of ofParty(input)) {
        const found = find(attempt.input, attempt.before, now);
        if (found === undefined) continue;
        unanswered.delete(name);
        if (name === key) return found;
        const message = i18n.t('inventory.purchasing.alreadySaved', { no: found });
        throw new ApiError(409, { error: { message, code: 'already_saved' } }, message);
      }
      const { before } = unanswered.get(key) ?? { before: now };
      unanswered.set(key, { input, before });
      try {
        await send(input);
      } catch (error) {
        // Most often the line is back at once, and nobody has to press again.
        const later = isExplained(error) ? before : await read(input).catch(() => before);
        if (find(input, before, later) === undefined) {
          if (isExplained(error)) unanswered.delete(key);
          throw error;
        }
      }
      for (const [name] of ofParty(input)) unanswered.delete(name);
      return null;
    },
  };
}

interface Page<Row> {
  count: number;
  results: readonly Row[];
}

/**
 * A new record among those on the first page. When there is one more and the page shows none that is new, it stands
 * further down: the latest need not come first.
 */
export function newRecord<Row extends { id: number }>(
  before: Page<Row>,
  now: Page<Row>,
  { isSame, nameOf }: { isSame: (row: Row) => boolean; nameOf: (row: Row) => string },
): string | undefined {
  const newest = Math.max(0, ...before.results.map(({ id }) => id));
  const isNew = ({ id }: Row) => id > newest;
  const record = now.results.find((row) => isNew(row) && isSame(row));
  if (record) return nameOf(record);
  return now.count > before.count && !now.results.some(isNew) ? '…' : undefined;
}
