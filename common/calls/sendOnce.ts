import { ExplainedError, failureWords } from '../failures/failureText';
import { fingerprint } from '../values/fingerprint';
import { newId } from '../values/newId';
import { isHeldByForm, mustLookFirst, noteAnswered, noteUnanswered } from './pressesInDoubt';
import { currentPlace, whose } from './whose';

/*
 * What a button asks for happens once, also where the answer gets lost: the next press looks first whether the last one
 * has counted, in the way that `Retry` names. If it has not, the next one is sent. If it has:
 *
 * | the next press comes from               | it gives              | people are told                          |
 * | --------------------------------------- | --------------------- | ---------------------------------------- |
 * | the same form, unchanged                | the last one's answer | nothing                                  |
 * | the same form, corrected                | the last one's answer | that it may lack their corrections (1)   |
 * | elsewhere, unchanged, within 10 minutes | the last one's answer | that they may have meant another one (2) |
 * | elsewhere, with other content           | its own answer        | nothing: it is another one               |
 *
 * (1) A form that was opened again by a reload may hold the next record by now. It keeps what it holds, and the press after
 * this one adds that.
 * (2) Not for a step of one record, such as posting it: nobody can mean another one by that. And where the last press is
 * still kept by a form that is open, this one is another's, and is sent.
 *
 * After a reload only open forms know their last press. Any other press on that page is refused once, with the request to
 * look first: see `pressesInDoubt.ts`.
 */

/** What was sent, and has got no answer yet. */
export interface Attempt {
  input: unknown;
  /** The idempotency key. It stays the same until there is an answer. */
  key: string;
  /** When it was pressed first, for services whose keys hold a time. */
  pressedAt: number;
  /** How things stood then, by which it is found: mostly the newest record's id. */
  before: number;
  /** Two contents have gone out under this key, and either may have counted. */
  isMixed: boolean;
  /** Whether it can be looked for after a reload, which costs a form its files. */
  isTraceable: boolean;
  /** It was pressed before the page was loaded anew. */
  isRevived?: boolean;
}

/**
 * What lives on between two presses. Whoever presses keeps one: a form, a record that waits, a message. Its `unanswered`
 * is set and taken away here; a new form has a new one.
 */
export interface LastPress {
  unanswered?: Attempt;
}

/** What is said before a press. */
export interface PressOptions {
  lastPress?: LastPress;
  /** The newest record that the page shows, where reading it again would hold people up. */
  newest?: number | undefined;
  /** Only its own `lastPress` knows of it: for messages, where the same words are said again and again. */
  isPrivate?: boolean;
}

/** What is known after it. */
export interface Stored<Answer> {
  answer: Answer;
  /**
   * Whose answer that is. Pressing again in the same form, unchanged, is still the same press. With anything but `thisPress`
   * people have to be told.
   */
  by: 'thisPress' | 'earlierPress' | 'earlierPressWithOtherContent';
}

export type Send<Input, Answer> = (input: Input, options?: PressOptions) => Promise<Stored<Answer>>;

/** Gives what would have been the answer, or nothing where the press has not counted. */
type Find<Input, Answer> = (input: Input, before: number) => Promise<Answer | undefined>;

/** For a new record: `newIn` and `oneMoreIn` make these. */
export interface FindNew<Input, Answer> {
  /** The list that is read, where the page shows the same one. */
  list?: unknown;
  /** How things stand before anything is sent: mostly the newest record's id. */
  before(input: Input): Promise<number>;
  find(input: Input, before: number, others: Others): Promise<Answer | undefined>;
}

/** What other presses of this page have made since: two equal records may be on their way, and one of them get lost. */
export interface Others {
  ids: ReadonlySet<unknown>;
  /** How many more have the same content, whose answers named no id. */
  count: number;
}

/** What follows a press that got no answer, so that nobody knows whether it has counted. */
export type Retry<Input, Answer> =
  /** A second time changes nothing: it is sent again at once. */
  | 'idempotent'
  /** The same, since it has the same key again, which the service counts once. */
  | 'keyed'
  /** Each time does it once more, such as a mail: people press again themselves. */
  | 'byHand'
  /** Nothing tells: people are asked to look before they press again. */
  | 'unsure'
  /** A new record is looked for. */
  | FindNew<Input, Answer>
  /** A step of one record: its state tells. */
  | Find<Input, Answer>
  /** A step that the service refuses the second time: it is sent again, and that refusal says that it has been done. */
  | { doneBefore(input: Input): Answer | Promise<Answer> }
  /** An edit that leaves a trace each time, such as a version in a history. */
  | { stored: Find<Input, Answer> };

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

/** The same in one shape. */
function rulesOf<Input, Answer>(retry: Retry<Input, Answer>) {
  const { before, find, doneBefore, stored } = (typeof retry === 'object' ? retry : {}) as Partial<
    FindNew<Input, Answer> & {
      doneBefore: (input: Input) => Answer | Promise<Answer>;
      stored: Find<Input, Answer>;
    }
  >;
  const search: FindNew<Input, Answer>['find'] | undefined =
    typeof retry === 'function' ? retry : (find ?? stored);
  const isNewRecord = before !== undefined;
  return {
    readBefore: before,
    search,
    doneBefore,
    isNewRecord,
    isEdit: stored !== undefined,
    /** Nobody can mean another one by the same step of a record. */
    isStep: !isNewRecord && (search ?? doneBefore) !== undefined,
    isKeyed: retry === 'keyed',
    isSafeTwice: retry === 'keyed' || retry === 'idempotent',
    countsTwice: isNewRecord || retry === 'keyed' || retry === 'unsure',
  };
}

/** Makes a call safe to press: the service does once what it is for. */
export function sendOnce<Input, Answer>(
  send: (input: Input, key: string, pressedAt: number) => Promise<Answer>,
  retry: Retry<NoInfer<Input>, NoInfer<Answer>>,
): Send<Input, Answer> {
  const rules = rulesOf<Input, Answer>(retry);
  /** By person, company and content. */
  const running = new Map<string, Promise<Stored<Answer>>>();
  const unanswered = new Map<string, Attempt>();
  /** New records, by which the search for one of them leaves out the others. */
  const made: { id: unknown; content: string; at: number }[] = [];

  function othersSince(time: number, input: unknown): Others {
    const isEqual = ({ id, content, at }: (typeof made)[number]) =>
      id === undefined && at >= time && content === fingerprint(input);
    return { ids: new Set(made.map(({ id }) => id)), count: made.filter(isEqual).length };
  }

  /** The answer to an attempt, if it has arrived at the service. */
  async function findAnswer({ key, pressedAt, before, ...attempt }: Attempt): Promise<Answer | undefined> {
    const input = attempt.input as Input;
    if (!rules.doneBefore)
      return before === UNREADABLE ? undefined : rules.search?.(input, before, othersSince(pressedAt, input));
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
      return (await rules.readBefore?.(input)) ?? 0;
    } catch (error) {
      if (isRefusal(error)) return UNREADABLE;
      throw error;
    }
  }

  /** The attempt of a form that is gone by now. */
  function findAbandoned(content: string): Attempt | undefined {
    for (const [one, { pressedAt }] of unanswered) {
      if (Date.now() - pressedAt > REMEMBERED_MS) unanswered.delete(one);
    }
    const attempt = unanswered.get(content);
    return attempt && !isHeldByForm(attempt.key) ? attempt : undefined;
  }

  /** There is an answer, so the next press is another one. */
  function settle(lastPress: LastPress, key: string): void {
    delete lastPress.unanswered;
    noteAnswered(key);
    for (const [content, attempt] of unanswered) if (attempt.key === key) unanswered.delete(content);
  }

  async function press(content: string, input: Input, options: PressOptions): Promise<Stored<Answer>> {
    const { lastPress = {}, newest, isPrivate = false } = options;
    const owner = whose();
    const isOfForm = lastPress.unanswered !== undefined;
    const last = lastPress.unanswered ?? (isPrivate ? undefined : findAbandoned(content));
    const isNoted = rules.countsTwice && !isPrivate;
    if (isNoted && !last && mustLookFirst(currentPlace())) throw new UnsureError();

    const { key, pressedAt } = last ?? { key: newId(), pressedAt: Date.now() };
    const isSame = last !== undefined && !last.isMixed && fingerprint(last.input) === fingerprint(input);
    const answered = (answer: Answer, by: Stored<Answer>['by']): Stored<Answer> => {
      settle(lastPress, key);
      const { id } = (answer ?? {}) as { id?: unknown };
      if (rules.isNewRecord) made.push({ id, content: fingerprint(input), at: Date.now() });
      return { answer, by };
    };
    /** For an answer that the last press may have earned. */
    const byLast = (): Stored<Answer>['by'] => {
      if (!last || (isSame && (isOfForm || rules.isStep))) return 'thisPress';
      return isSame ? 'earlierPress' : 'earlierPressWithOtherContent';
    };

    // 1. Has the last press arrived? An edit that was corrected since is another edit.
    if (last && (isSame || !rules.isEdit)) {
      const found = await findAnswer(last).catch((error: unknown) => {
        if (error instanceof UnsureError) settle(lastPress, key);
        throw error;
      });
      if (found !== undefined) return answered(found, byLast());
    }

    // 2. It has not, so this one is sent. Which list will show it may depend on what was corrected.
    const before = isSame ? last.before : (newest ?? (await readBefore(input)));
    // It would get into the company that is open by now.
    if (whose() !== owner) throw new UnsureError();
    const isPlainText = fingerprint(input) === JSON.stringify(input);
    const attempt: Attempt = {
      input,
      key,
      pressedAt,
      before,
      isMixed: rules.isKeyed && last !== undefined && !isSame,
      isTraceable: rules.isKeyed || (rules.search !== undefined && before !== UNREADABLE && isPlainText),
    };
    lastPress.unanswered = attempt;
    if (!isPrivate) unanswered.set(content, attempt);
    if (isNoted) noteUnanswered(key, currentPlace());
    // A service that knows the key gives the first press's record, whatever comes with the key now.
    const by = rules.isKeyed ? byLast() : 'thisPress';
    try {
      return answered(await send(input, key, pressedAt), by);
    } catch (error) {
      if (isRefusal(error)) {
        // With a key, the last press may have arrived all the same.
        if (!last || !rules.isKeyed) settle(lastPress, key);
        throw error;
      }

      // 3. No answer. Most often the line is back at once, and nobody has to press again.
      if (rules.isSafeTwice && isCutLine(error)) {
        const sentAgain = await send(input, key, pressedAt).catch(() => {
          throw error;
        });
        return answered(sentAgain, by);
      }
      const found = await findAnswer(attempt).catch((failure: unknown) => {
        if (!(failure instanceof UnsureError)) return undefined;
        settle(lastPress, key);
        throw failure;
      });
      if (found !== undefined) return answered(found, 'thisPress');
      if (retry === 'unsure' || before === UNREADABLE) throw new UnsureError();
      throw error;
    }
  }

  return (input, options = {}) => {
    const content = whose() + fingerprint(input);
    // Two buttons for the same, pressed in the same moment.
    const known = running.get(content);
    if (known) return known;
    const call = press(content, input, options).finally(() => running.delete(content));
    running.set(content, call);
    return call;
  };
}

/** For a call whose second time changes nothing: when its answer gets lost, it is sent again at once. */
export function repeatable<Args extends unknown[], Answer>(send: (...args: Args) => Promise<Answer>) {
  const call = sendOnce((args: Args) => send(...args), 'idempotent');
  return async (...args: Args) => (await call(args)).answer;
}
