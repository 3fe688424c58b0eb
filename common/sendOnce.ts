import { ExplainedError, failureWords } from './failureText';

/** A press that the service has not answered yet. */
interface Attempt<Input> {
  input: Input;
  key: string;
  /** When it was pressed first, for services whose keys hold a time. */
  pressedAt: number;
  newest: number;
}

/**
 * One thing that somebody wants done, until the service has answered. A form has one, however often its button is
 * pressed and whatever is corrected in between; it ends with the form.
 */
export interface Wish<Input = unknown> {
  /** The newest record that the page shows, where reading it again would hold people up. */
  seen?: number;
  unanswered?: Attempt<Input>;
  /** The answer is that of an earlier press: what was corrected since may be missing. */
  isOlder?: boolean;
}

type Find<Input, Answer> = (input: Input, newest: number) => Promise<Answer | undefined>;

interface Trace<Input, Answer> {
  /** The newest record before anything is sent. */
  newest(input: Input): Promise<number>;
  find: Find<Input, Answer>;
}

/**
 * What follows a press that got no answer, so that nobody knows whether it counted. `harmless`: it is sent again.
 * `keyed`: it is sent again with the same key. `unsure`: nothing tells, so people are asked to look before they press
 * again. Else it is looked for first, by a function that gives what would have been the answer: for a step of one
 * record by its state, for a new record by `newIn`.
 */
export type Again<Input, Answer> =
  'harmless' | 'keyed' | 'unsure' | Find<Input, Answer> | Trace<Input, Answer>;

export type Send<Input, Answer> = (input: Input, wish?: Wish<Input>) => Promise<Answer>;

/** Only the service itself says that nothing was done; a gateway's page or a cut line say nothing. */
export const isRefusal = (error: unknown): boolean =>
  Boolean((error as Partial<ExplainedError>)?.isExplained);

/** Makes a call safe to press: what it does is done once. */
export function sendOnce<Input, Answer>(
  send: (input: Input, key: string, pressedAt: number) => Promise<Answer>,
  again: Again<NoInfer<Input>, NoInfer<Answer>>,
): Send<Input, Answer> {
  const trace: Partial<Trace<Input, Answer>> =
    typeof again === 'function' ? { find: again } : typeof again === 'object' ? again : {};
  const running = new Map<string, Promise<Answer>>();

  async function press(input: Input, wish: Wish<Input>): Promise<Answer> {
    const last = wish.unanswered;
    const isCorrected = last !== undefined && nameOf(last.input) !== nameOf(input);
    const found = last && (await trace.find?.(last.input, last.newest));
    if (found !== undefined) return end(wish, found, isCorrected);

    const { key, pressedAt } = last ?? { key: crypto.randomUUID(), pressedAt: Date.now() };
    // Which list shows it may depend on what was corrected.
    const newest = last && !isCorrected ? last.newest : (wish.seen ?? (await trace.newest?.(input)) ?? 0);
    wish.unanswered = { input, key, pressedAt, newest };
    try {
      // A service that knows the key gives the first press's record, whatever comes with the key now.
      return end(wish, await send(input, key, pressedAt), isCorrected && again === 'keyed');
    } catch (error) {
      // Most often the line is back at once, and nobody has to press again.
      const late = isRefusal(error) ? undefined : await trace.find?.(input, newest).catch(() => undefined);
      if (late !== undefined) return end(wish, late, false);
      if (isRefusal(error)) delete wish.unanswered;
      else if (again === 'unsure') throw new ExplainedError(failureWords().mayHaveArrived);
      throw error;
    }
  }

  return (input, wish = {}) => {
    const name = nameOf(input);
    // Two buttons for the same, pressed in the same moment.
    const known = running.get(name);
    if (known) return known;
    const call = press(input, wish).finally(() => running.delete(name));
    running.set(name, call);
    return call;
  };
}

function end<Input, Answer>(wish: Wish<Input>, answer: Answer, isOlder: boolean): Answer {
  delete wish.unanswered;
  delete wish.seen;
  wish.isOlder = isOlder;
  return answer;
}

/** For what a call adds to a list: the record that has come since, with the content that was sent. */
export const newIn = <Input, Row extends { id: number }>(
  list: (input: Input) => Promise<readonly Row[]>,
  isIt: (row: NoInfer<Row>, input: NoInfer<Input>) => boolean,
): Trace<Input, Row> => ({
  newest: async (input) => Math.max(0, ...(await list(input)).map(({ id }) => id)),
  find: async (input, newest) => (await list(input)).find((row) => row.id > newest && isIt(row, input)),
});

/** The same for records without an id: there is one more like it than before. */
export const oneMoreIn = <Input, Row>(
  list: (input: Input) => Promise<readonly Row[]>,
  isIt: (row: NoInfer<Row>, input: NoInfer<Input>) => boolean,
): Trace<Input, Row> => {
  const alike = async (input: Input) => (await list(input)).filter((row) => isIt(row, input));
  return {
    newest: async (input) => (await alike(input)).length,
    async find(input, before) {
      const rows = await alike(input);
      return rows.length > before ? rows.at(-1) : undefined;
    },
  };
};

/** The same text for the same input; a file counts by its name, size and time. */
export const nameOf = (input: unknown): string =>
  JSON.stringify(input, (_, value) => {
    if (value instanceof File) return [value.name, value.size, value.lastModified];
    if (value instanceof FormData) return [...value];
    return value;
  }) ?? '';
