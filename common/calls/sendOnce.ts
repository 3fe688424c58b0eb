import { ExplainedError, failureWords } from '../failures/failureText';
import { newId } from '../values/newId';
import { forgetDoubts, noteAnswered, noteUnanswered, takeDoubt } from './pressesInDoubt';

/*
 * What a button asks for happens once, also where the answer gets lost: the next press looks first whether the last one
 * has counted, in the way that `Again` names. If it has not, the next one is sent. If it has:
 *
 * | the next press comes from               | it gives              | people are told                          |
 * | --------------------------------------- | --------------------- | ---------------------------------------- |
 * | the same form, unchanged                | the last one's answer | nothing                                  |
 * | the same form, corrected                | the last one's answer | that it may lack their corrections (1)   |
 * | elsewhere, unchanged, within 10 minutes | the last one's answer | that they may have meant another one (2) |
 * | elsewhere, with other content           | its own answer        | nothing: it is another one               |
 *
 * (1) A form that stays open, or was opened again by a reload, may hold the next record by now. It keeps what it holds,
 * and the press after this one adds that.
 * (2) Not for a step of one record, such as posting it: nobody can mean another one by that.
 *
 * After a reload only open forms know their last press. Any other press on that page is refused once, with the request to
 * look first: see `pressesInDoubt.ts`.
 */

/** A press that the service has not answered yet. */
export interface Attempt<Input> {
  input: Input;
  key: string;
  /** When it was pressed first, for services whose keys hold a time. */
  pressedAt: number;
  /** How things stood then, by which it is found: mostly the newest record's id. */
  before: number;
  /** Something was corrected between two presses under the same key, and either may have counted. */
  isMixed: boolean;
  /** Whether a press after a reload, which costs a form its files, can find out that this one has counted. */
  isTraceable: boolean;
}

/**
 * One thing that somebody wants done, until the service has answered. A form has one, however often its button is
 * pressed and whatever is corrected in between; it ends with the form.
 */
export interface Wish<Input = unknown> {
  unanswered?: Attempt<Input>;

  // Said before a press:

  /** The newest record that the page shows, where reading it again would hold people up. */
  seen?: number;
  /** Its page keeps it over a reload, with its presses. */
  isKept?: boolean;
  /** Its page holds an equal one, which is another: that one's press without an answer is not this one's. */
  isAnother?: boolean;
  /** The form itself says so when an earlier press with other content has counted. */
  isToldInForm?: boolean;
  /** By `whose`, where it has waited for its turn: it would get into the company that is open by now. */
  pressedFor?: string;

  // Known after the answer:

  /** It may be that of an earlier press: people are told, as they may have meant another one. */
  isOlder?: boolean;
  /** That press had other content. */
  isOther?: boolean;
  /** Set while the page is still being read again. */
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
/** Said when another company is opened: what was typed or pressed before is not meant there. */
export function workIn(opened: string): void {
  company = opened;
}

let person = '';
/** Said where the page stays while people change: what one has pressed is not done for the next. */
export function pressesBelongTo(name: string): void {
  person = name;
}

/** Said when somebody signs out. */
export function forgetPresses(): void {
  pressesBelongTo(newId());
  forgetDoubts();
}

export const whose = () => `${person} ${company}`;
const here = () => company + globalThis.location?.pathname;

/** Gives what would have been the answer, or nothing where the press has not counted. */
type Find<Input, Answer> = (input: Input, before: number) => Promise<Answer | undefined>;

interface Trace<Input, Answer> {
  /** The list that is read, where the page shows the same one. */
  list?: unknown;
  /** How things stand before anything is sent: mostly the newest record's id. */
  before(input: Input): Promise<number>;
  find: Find<Input, Answer>;
}

/** A step that the service refuses the second time: it is sent again, and that refusal says that it has been done. */
interface OneTime<Input, Answer> {
  /** The answer then. */
  doneBefore(input: Input): Answer | Promise<Answer>;
}

/** An edit that leaves a trace each time, such as a version in a history. */
interface TracedEdit<Input, Answer> {
  stored: Find<Input, Answer>;
}

/** What follows a press that got no answer, so that nobody knows whether it has counted. */
export type Again<Input, Answer> =
  /** A second time changes nothing: it is sent again at once. */
  | 'harmless'
  /** Each time does it once more, such as a mail: people press again themselves. */
  | 'anew'
  /** It is sent again with the same key, which the service counts once. */
  | 'keyed'
  /** Nothing tells: people are asked to look before they press again. */
  | 'unsure'
  /** A step of one record: its state tells. */
  | Find<Input, Answer>
  /** A new record: it is looked for. `newIn` and `oneMoreIn` make these. */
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
  const rules: Partial<Trace<Input, Answer> & OneTime<Input, Answer> & TracedEdit<Input, Answer>> =
    typeof again === 'function' ? { find: again } : typeof again === 'object' ? again : {};
  const find = rules.find ?? rules.stored;
  const isNewRecord = rules.before !== undefined;
  /** Nobody can mean another one by the same step of a record. */
  const isStep = !isNewRecord && (find ?? rules.doneBefore) !== undefined;
  const countsTwice = isNewRecord || again === 'keyed' || again === 'unsure';
  const running = new Map<string, Promise<Answer>>();
  const unanswered = new Map<string, Attempt<Input>>();

  /** The answer to an earlier press, if it has counted. */
  async function findAnswer({ input, key, pressedAt, before }: Attempt<Input>): Promise<Answer | undefined> {
    if (!rules.doneBefore) return before === UNREADABLE ? undefined : find?.(input, before);
    try {
      // Some services answer a step with nothing.
      return (await send(input, key, pressedAt)) ?? (null as Answer);
    } catch (error) {
      if (saysDone(error)) return rules.doneBefore(input);
      throw error;
    }
  }

  async function readBefore(input: Input): Promise<number> {
    try {
      return (await rules.before?.(input)) ?? 0;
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
    noteAnswered(key);
    for (const [name, attempt] of unanswered) if (attempt.key === key) unanswered.delete(name);
  }

  async function press(name: string, input: Input, wish: Wish<Input>): Promise<Answer> {
    const { pressedFor = whose() } = wish;
    if (whose() !== pressedFor) throw new UnsureError();
    const last = wish.unanswered ?? (wish.isAnother ? undefined : remembered(name));
    const isInDoubt = countsTwice && !wish.isKept;
    if (isInDoubt && !last && takeDoubt(here())) throw new UnsureError();

    const { key, pressedAt } = last ?? { key: newId(), pressedAt: Date.now() };
    const isSame = last !== undefined && !last.isMixed && nameOf(last.input) === nameOf(input);
    const isOfSameForm = wish.unanswered !== undefined;
    const end = (answer: Answer, isOfLast: boolean) => {
      forget(wish, key);
      const isMeant = isSame && (isOfSameForm || isStep);
      Object.assign(wish, { isOlder: isOfLast && !isMeant, isOther: isOfLast && !isSame });
      return answer;
    };

    try {
      // An edit that was corrected since is another edit.
      const found = last && (isSame || !rules.stored) ? await findAnswer(last) : undefined;
      if (found !== undefined) return end(found, true);
    } catch (error) {
      if (error instanceof UnsureError) forget(wish, key);
      throw error;
    }

    // Which list shows it may depend on what was corrected.
    const before = isSame ? last.before : (wish.seen ?? (await readBefore(input)));
    if (whose() !== pressedFor) throw new UnsureError();
    const attempt = {
      input,
      key,
      pressedAt,
      before,
      isMixed: again === 'keyed' && last !== undefined && !isSame,
      isTraceable:
        again === 'keyed' ||
        (find !== undefined && before !== UNREADABLE && nameOf(input) === JSON.stringify(input)),
    };
    wish.unanswered = attempt;
    unanswered.set(name, attempt);
    if (isInDoubt) noteUnanswered(key, here());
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
      const late = await findAnswer(attempt).catch((failure: unknown) => {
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
    const name = whose() + nameOf(input);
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
