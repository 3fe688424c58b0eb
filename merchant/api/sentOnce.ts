import { ApiError } from '../../common/office/calls/ApiError';

interface Sending<Input, Row, Answer> {
  /** The records among which the new one will stand. */
  read(input: Input): Promise<readonly Row[]>;
  /** Whether a record that has come since can be the one that this input leaves behind. */
  isIt(row: Row, input: Input): boolean;
  send(input: Input): Promise<Answer>;
}

/**
 * For calls that know no key by which the service could count them once, though they cost money or reach people. What
 * is there is read before anything goes out. When the answer gets lost, what has come since is the answer: at once, or
 * at the next press, which then sends nothing.
 */
export function sentOnce<Input, Row extends { id: number }, Answer>({
  read,
  isIt,
  send,
}: Sending<Input, Row, Answer>) {
  /** The newest record before the first attempt, for attempts that got no answer. */
  const newest = new Map<string, number>();

  async function attempt(input: Input, last: number): Promise<Answer | Row> {
    try {
      return await send(input);
    } catch (error) {
      if (error instanceof ApiError && error.isExplained) throw error;
      // Most often the line is back at once, and nobody has to press again.
      const rows = await read(input).catch(() => []);
      const found = rows.find((row) => row.id > last && isIt(row, input));
      if (!found) throw error;
      return found;
    }
  }

  return {
    again: 'keyed' as const,
    async send(input: Input, key: string): Promise<Answer | Row> {
      const rows = await read(input);
      const last = newest.get(key) ?? Math.max(0, ...rows.map(({ id }) => id));
      const found = rows.find((row) => row.id > last && isIt(row, input));
      if (!found) newest.set(key, last);
      const answer = found ?? (await attempt(input, last));
      newest.delete(key);
      return answer;
    },
  };
}
