import { ExplainedError, failureWords } from './failureText';
import { tabStore } from './storage';

/** A press that the service has not answered yet. */
export interface Attempt<Input> {
  input: Input;
  key: string;
  /** When it was pressed first, for services whose keys hold a time. */
  pressedAt: number;
  before: number;
  /** Something was corrected between two presses under the same key, and either may have counted. */
  isMixed: boolean;
  /** Whether a later press can find out that it has counted, also after a reload, which costs a form its files. */
  isTraceable: boolean;
  /** Its form was closed since: the very same pressed again may be meant as another one. */
  isLeft?: boolean;
}

/**
 * One thing that somebody wants done, until the service has answered. A form has one, however often its button is
 * pressed and whatever is corrected in between; it ends with the form.
 */
export interface Wish<Input = unknown> {
  /** The newest record that the page shows, where reading it again would hold people up. */
  seen?: number;
  unanswered?: Attempt<Input>;
  /** Told of each press before it goes out, and of nothing once it has its answer: for what has to outlive a reload. */
  keep?(unanswered?: Attempt<Input>): void;
  /** Its page holds an equal one, which is another: that one's press without an answer is not this one's. */
  isAnother?: boolean;
  /** The answer may be that of an earlier press: people are told, as they may have meant another one. */
  isOlder?: boolean;
  /** That press had other content. */
  isOther?: boolean;
  /** The form itself says so then. */
  isToldInForm?: boolean;
  /** Set while the page is still being read again, after the answer has come. */
  reading?: Promise<unknown>;
}

/**
 * For so long a press without an answer outlives its form: whoever asks for the very same again means the same.
 * Tomorrow's equal payment is another one.
 */
const REMEMBERED_MS = 600_000;

/**
 * A person without the right to read the list may add to it all the same; then nothing tells what has arrived. Infinity
 * could not be kept as text.
 */
const UNREADABLE = Number.MAX_VALUE;

let company = '';
/** Said when another company is opened: what was pressed before is not done there. */
export function pressesBelongTo(name: string): void {
  company = name;
}

const here = () => company + globalThis.location?.pathname;
/** Where the presses were made that have no answer yet and would count twice, by their keys. */
const open = new Map<string, string>();
const OPEN_KEY = 'brimvale.unanswered';
/** The same of the page as it was before it was loaded anew. */
const inDoubt = new Map(Object.entries(readOpen()));
const keepOpen = () => tabStore.set(OPEN_KEY, JSON.stringify(Object.fromEntries([...inDoubt, ...open])));

function readOpen(): Record<string, string> {
  try {
    return JSON.parse(tabStore.get(OPEN_KEY) ?? '{}');
  } catch {
    return {};
  }
}

/** Its form knows that press again: nobody has to be asked about it. */
export function endDoubt(key: string): void {
  if (inDoubt.delete(key)) keepOpen();
}

type Find<Input, Answer> = (input: Input, before: number) => Promise<Answer | undefined>;

interface Trace<Input, Answer> {
  /** The list that is read, where the page shows the same one. */
  list?: unknown;
  /** How things stand before anything is sent: mostly the newest record's id. */
  before(input: Input): Promise<number>;
  find: Find<Input, Answer>;
}

/** A step that the service takes once. */
interface OneTime<Input, Answer> {
  /** What can be told of it when only the refusal says that it has been done. */
  doneBefore(input: Input): Answer | Promise<Answer>;
}

/** An edit that leaves a trace each time, such as a version in a history. What is corrected since is another edit. */
interface TracedEdit<Input, Answer> {
  stored: Find<Input, Answer>;
}

/**
 * What follows a press that got no answer, so that nobody knows whether it counted. `harmless`: it is sent again at once,
 * since a second time changes nothing. `anew`: each time does it once more, such as a mail, so people press again themselves.
 * `keyed`: it is sent again with the same key. `unsure`: nothing tells, so people are asked to look before they press
 * again. `doneBefore`: it is sent again, and when the service says that it has been done already, that is the answer.
 * Else it is looked for first, by a function that gives what would have been the answer: for a step of one record by its
 * state, for a new record by `newIn`, for an edit that must not be sent twice by `stored`.
 */
export type Again<Input, Answer> =
  | 'harmless'
  | 'anew'
  | 'keyed'
  | 'unsure'
  | Find<Input, Answer>
  | Trace<Input, Answer>
  | OneTime<Input, Answer>
  | TracedEdit<Input, Answer>;

export type Send<Input, Answer> = (input: Input, wish?: Wish<Input>) => Promise<Answer>;

/** Nothing tells whether a press has counted: people look, and what they press then counts. */
export class UnsureError extends ExplainedError {
  constructor() {
    super(failureWords().mayHaveArrived);
  }
}

/** Only the service itself says that nothing was done; a gateway's page or a cut line say nothing. */
export const isRefusal = (error: unknown): boolean =>
  Boolean((error as Partial<ExplainedError>)?.isExplained);

/** No service and no gateway has answered. */
const isCutLine = (error: unknown) => (error as { status?: number } | null)?.status === undefined;
const saysDone = (error: unknown) => isRefusal(error) && /\balready\b/i.test((error as Error).message);

/** Makes a call safe to press: what it does is done once. */
export function sendOnce<Input, Answer>(
  send: (input: Input, key: string, pressedAt: number) => Promise<Answer>,
  again: Again<NoInfer<Input>, NoInfer<Answer>>,
): Send<Input, Answer> {
  const oneTime = typeof again === 'object' && 'doneBefore' in again ? again : undefined;
  const edit = typeof again === 'object' && 'stored' in again ? again : undefined;
  const step = typeof again === 'function' ? again : edit?.stored;
  const trace: Partial<Trace<Input, Answer>> = step
    ? { find: step }
    : typeof again === 'object' && 'find' in again
      ? again
      : {};
  /** Nobody can mean another one by the same step of a record. */
  const isStep = step !== undefined || oneTime !== undefined;
  const countsTwice = trace.before !== undefined || again === 'keyed' || again === 'unsure';
  const running = new Map<string, Promise<Answer>>();
  const unanswered = new Map<string, Attempt<Input>>();

  const look = async ({ input, key, pressedAt, before }: Attempt<Input>) => {
    if (!oneTime) return before === UNREADABLE ? undefined : trace.find?.(input, before);
    try {
      // Some services answer a step with nothing.
      return (await send(input, key, pressedAt)) ?? (null as Answer);
    } catch (error) {
      if (saysDone(error)) return oneTime.doneBefore(input);
      throw error;
    }
  };

  async function readBefore(input: Input): Promise<number> {
    try {
      return (await trace.before?.(input)) ?? 0;
    } catch (error) {
      if (isRefusal(error)) return UNREADABLE;
      throw error;
    }
  }

  function remembered(name: string) {
    for (const [one, { pressedAt }] of unanswered) {
      if (Date.now() - pressedAt > REMEMBERED_MS) unanswered.delete(one);
    }
    return unanswered.get(name);
  }

  function forget(wish: Wish<Input>, key: string) {
    delete wish.unanswered;
    delete wish.seen;
    wish.keep?.();
    endDoubt(key);
    if (open.delete(key)) keepOpen();
    for (const [name, attempt] of unanswered) if (attempt.key === key) unanswered.delete(name);
  }

  async function press(name: string, input: Input, wish: Wish<Input>): Promise<Answer> {
    const pressedIn = company;
    const last = wish.unanswered ?? (wish.isAnother ? undefined : remembered(name));
    // What is kept with its presses is in no doubt.
    const isOpen = countsTwice && !wish.keep;
    const doubt = isOpen && !last && [...inDoubt].find(([, place]) => place === here());
    if (doubt) {
      endDoubt(doubt[0]);
      throw new UnsureError();
    }
    const { key, pressedAt } = last ?? { key: crypto.randomUUID(), pressedAt: Date.now() };
    const isSame = last !== undefined && !last.isMixed && nameOf(last.input) === nameOf(input);
    // The same form pressed again unchanged means the same thing.
    const isRetry = wish.unanswered !== undefined && !wish.unanswered.isLeft && isSame;
    const end = (answer: Answer, isFound: boolean) => {
      forget(wish, key);
      const isOlder = isFound && !isRetry;
      Object.assign(wish, { isOlder, isOther: isOlder && !isSame });
      return answer;
    };

    try {
      const isAnotherEdit = edit !== undefined && !isSame;
      const found = last && !isAnotherEdit ? await look(last) : undefined;
      if (found !== undefined) return end(found, !isStep || !isSame);
    } catch (error) {
      if (error instanceof UnsureError) forget(wish, key);
      throw error;
    }

    // Which list shows it may depend on what was corrected.
    const before = isSame ? last.before : (wish.seen ?? (await readBefore(input)));
    if (company !== pressedIn) throw new UnsureError();
    const attempt = {
      input,
      key,
      pressedAt,
      before,
      isMixed: again === 'keyed' && last !== undefined && !isSame,
      isTraceable:
        again === 'keyed' ||
        (trace.find !== undefined && before !== UNREADABLE && nameOf(input) === JSON.stringify(input)),
    };
    wish.unanswered = attempt;
    wish.keep?.(attempt);
    unanswered.set(name, attempt);
    if (isOpen) {
      open.set(key, here());
      keepOpen();
    }
    try {
      // A service that knows the key gives the first press's record, whatever comes with the key now.
      return end(await send(input, key, pressedAt), last !== undefined && again === 'keyed');
    } catch (error) {
      if (isRefusal(error)) {
        // An earlier press may have counted under this key.
        if (!last || again !== 'keyed') forget(wish, key);
        throw error;
      }
      // Most often the line is back at once, and nobody has to press again.
      if (again === 'harmless' && isCutLine(error)) {
        const sentAgain = await send(input, key, pressedAt).catch(() => {
          throw error;
        });
        return end(sentAgain, false);
      }
      const late = await look(attempt).catch((failure: unknown) => {
        if (!(failure instanceof UnsureError)) return undefined;
        forget(wish, key);
        throw failure;
      });
      if (late !== undefined) return end(late, false);
      if (again === 'unsure' || before === UNREADABLE) throw new UnsureError();
      throw error;
    }
  }

  return (input, wish = {}) => {
    const name = nameHere(input);
    // Two buttons for the same, pressed in the same moment.
    const known = running.get(name);
    if (known) return known;
    const call = press(name, input, wish).finally(() => running.delete(name));
    running.set(name, call);
    return call;
  };
}

/** For a call whose second time changes nothing: when its answer gets lost, it is sent again at once. */
export function repeatable<Args extends unknown[], Answer>(send: (...args: Args) => Promise<Answer>) {
  const call = sendOnce((args: Args) => send(...args), 'harmless');
  return (...args: Args) => call(args);
}

/** Its id; 0 when there is none. */
export const newestOf = (rows: readonly { id: number }[]): number =>
  rows.reduce((most, { id }) => Math.max(most, id), 0);

/** For what a call adds to a list: the record that has come since, with the content that was sent. */
export const newIn = <Input, Row extends { id: number }>(
  list: (input: Input) => Promise<readonly Row[]>,
  isIt: (row: NoInfer<Row>, input: NoInfer<Input>) => boolean,
): Trace<Input, Row> => ({
  list,
  before: async (input) => newestOf(await list(input)),
  find: async (input, before) => (await list(input)).find((row) => row.id > before && isIt(row, input)),
});

/** The same for records without an id: there is one more like it than before. */
export const oneMoreIn = <Input, Row>(
  list: (input: Input) => Promise<readonly Row[]>,
  isIt: (row: NoInfer<Row>, input: NoInfer<Input>) => boolean,
): Trace<Input, Row> => {
  const alike = async (input: Input) => (await list(input)).filter((row) => isIt(row, input));
  return {
    before: async (input) => (await alike(input)).length,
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

/** In another company the same is something else. */
export const nameHere = (input: unknown): string => company + nameOf(input);
