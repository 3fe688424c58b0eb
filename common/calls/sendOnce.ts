import { ExplainedError, failureWords } from '../failures/failureText';
import { fingerprint } from '../values/fingerprint';
import { newId } from '../values/newId';
import { currentOwner, currentPlace } from './owner';
import { isHeldByForm, mustLookFirst, noteAnswered, noteUnanswered } from './pressesInDoubt';

/*
 * Makes sure that a request takes effect once, also if its response gets lost. A press is one submission by a person. The
 * next press first finds out, in the way that `Retry` names, whether the last request was processed. If it was not, the
 * new one is sent. If it was:
 *
 * | the next press comes from               | it returns      | people are told                           |
 * | --------------------------------------- | --------------- | ----------------------------------------- |
 * | the same form, unchanged                | the last answer | nothing                                   |
 * | the same form, corrected                | the last answer | that their corrections may be missing (1) |
 * | elsewhere, unchanged, within 10 minutes | the last answer | that a second record may be missing (2)   |
 * | elsewhere, with other content, or later | its own answer  | nothing: it is a new request              |
 *
 * (1) Not for an edit: it is sent as corrected. With `keyed` nobody learns whether the last request was processed, so people
 * are told in any case. After a reload the form may hold the next record by now: it keeps its values, and the press after
 * this one sends them.
 * (2) Not for a step of one record, such as posting it, which is never meant twice. And if the last request belongs to
 * another form that is still open, this one is new, and is sent.
 *
 * After a reload only open forms know their last request. Any other press on that page is refused once, with the request
 * to check first: see `pressesInDoubt.ts`.
 */

/** A request that has been sent and has no response yet. */
export interface Attempt {
  input: unknown;
  /** The idempotency key: the same until there is a response. */
  key: string;
  /** Time of the first attempt, for services whose keys contain it. */
  pressedAt: number;
  /** State before the request, to recognise its effect by: mostly the newest record's id. */
  before: number;
  /** Two different inputs were sent with this key, and either may have been processed. */
  isMixed: boolean;
  /** Whether it can be looked up after a reload, which loses the files of its input. */
  isTraceable: boolean;
  /** Restored after a reload. */
  isRevived?: boolean;
}

/**
 * What is kept between two presses. Each form, waiting record or message has one of its own and passes it with every
 * press; `unanswered` is set and deleted here. A new form has a new one.
 */
export interface LastPress {
  unanswered?: Attempt;
}

export interface PressOptions {
  lastPress?: LastPress;
  /** Id of the newest record that the page shows: saves reading the list again before the request. */
  newest?: number | undefined;
  /** Equal content from elsewhere is never taken for this request: for messages, which often say the same. */
  isPrivate?: boolean;
}

export interface Stored<Answer> {
  answer: Answer;
  /**
   * Which press the answer belongs to. Pressing again in the same form, unchanged, is still the same press. For
   * anything but `thisPress` people have to be told.
   */
  by: 'thisPress' | 'earlierPress' | 'earlierPressWithOtherContent';
}

export type Send<Input, Answer> = (input: Input, options?: PressOptions) => Promise<Stored<Answer>>;

/** Resolves to what the answer would have been, or to undefined if the request was not processed. */
type Find<Input, Answer> = (input: Input, before: number) => Promise<Answer | undefined>;

/** For a new record; made by `newIn` and `oneMoreIn`. */
export interface FindNew<Input, Answer> {
  /** The call that reads the list. If the page shows that list, it is not read again before the request. */
  list?: unknown;
  /** Reads the state before the request: mostly the newest record's id. */
  before(input: Input): Promise<number>;
  find(input: Input, before: number, others: Others): Promise<Answer | undefined>;
}

/** What other presses of this page have created since, so that an equal record is not taken for the lost one. */
export interface Others {
  ids: ReadonlySet<unknown>;
  /** Number of those with the same content whose answers had no id. */
  count: number;
}

/** How to go on after a request without a response, which may have been processed or not. */
export type Retry<Input, Answer> =
  /** Repeating it changes nothing: it is sent again at once. */
  | 'idempotent'
  /** The service processes each key once: it is sent again at once, with the same key. */
  | 'keyed'
  /** Repeating it does it again, such as sending a mail: only people repeat it. */
  | 'byHand'
  /** There is no way to find out: people are asked to check before they press again. */
  | 'unsure'
  /** A new record, which is looked up. */
  | FindNew<Input, Answer>
  /** A step of one record, such as posting it: its state shows whether it was done. `goneFrom` makes it for a removal. */
  | Find<Input, Answer>
  /**
   * A step that the service refuses the second time: it is repeated, and a refusal that says "already" means success.
   */
  | { doneBefore(input: Input): Answer | Promise<Answer> }
  /** An edit that must not be repeated needlessly, such as one that adds a version to a history. */
  | { stored: Find<Input, Answer> };

/** It is unknown whether the request was processed: people check, and what they press then is a new request. */
export class UnsureError extends ExplainedError {
  constructor() {
    super(failureWords().mayHaveArrived);
  }
}

/** An error from the service itself: nothing was done. After a gateway's page or a network error that is unknown. */
export const isRefusal = (error: unknown): boolean =>
  Boolean((error as Partial<ExplainedError>)?.isExplained);

/** A network error: there was no response at all. */
const isCutLine = (error: unknown) => (error as { status?: number } | null)?.status === undefined;
const saysDone = (error: unknown) => isRefusal(error) && /\balready\b/i.test((error as Error).message);

/**
 * How long an unanswered request is remembered after its form has closed: the same input within this time means the
 * same request. Tomorrow's equal payment is a new one.
 */
const REMEMBERED_MS = 600_000;

/**
 * `before` of people who may add to a list but not read it, so that nothing can be looked up. Not Infinity, which JSON
 * doesn't store.
 */
const UNREADABLE = Number.MAX_VALUE;

/** Normalises `retry`, so that `sendOnce` needs not know its forms. */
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
    /** Repeating a step of one record never means a second one. */
    isStep: !isNewRecord && (search ?? doneBefore) !== undefined,
    isKeyed: retry === 'keyed',
    /** With the same key. */
    isSafeTwice: retry === 'keyed' || retry === 'idempotent',
    /** With a new key, as after a reload. */
    countsTwice: isNewRecord || retry === 'keyed' || retry === 'unsure',
  };
}

/** Wraps a call so that pressing its button again never does the same thing twice. */
export function sendOnce<Input, Answer>(
  send: (input: Input, key: string, pressedAt: number) => Promise<Answer>,
  retry: Retry<NoInfer<Input>, NoInfer<Answer>>,
): Send<Input, Answer> {
  const rules = rulesOf<Input, Answer>(retry);
  /** Keys: person, company and input. */
  const running = new Map<string, Promise<Stored<Answer>>>();
  const unanswered = new Map<string, Attempt>();
  /** New records of this page: the search for one of them leaves out the others. */
  const made: { id: unknown; content: string; at: number }[] = [];

  function othersSince(time: number, input: unknown): Others {
    const isEqual = ({ id, content, at }: (typeof made)[number]) =>
      id === undefined && at >= time && content === fingerprint(input);
    return { ids: new Set(made.map(({ id }) => id)), count: made.filter(isEqual).length };
  }

  /** The answer to an earlier request, if it was processed. */
  async function findAnswer({ key, pressedAt, before, ...attempt }: Attempt): Promise<Answer | undefined> {
    const input = attempt.input as Input;
    if (!rules.doneBefore)
      return before === UNREADABLE ? undefined : rules.search?.(input, before, othersSince(pressedAt, input));
    try {
      // Undefined would mean that it was not processed.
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

  /** An unanswered request with this content whose form has closed. */
  function findAbandoned(content: string): Attempt | undefined {
    for (const [one, { pressedAt }] of unanswered) {
      if (Date.now() - pressedAt > REMEMBERED_MS) unanswered.delete(one);
    }
    const attempt = unanswered.get(content);
    return attempt && !isHeldByForm(attempt.key) ? attempt : undefined;
  }

  /** The request has its answer, so the next press is a new one. */
  function settle(lastPress: LastPress, key: string): void {
    delete lastPress.unanswered;
    noteAnswered(key);
    for (const [content, attempt] of unanswered) if (attempt.key === key) unanswered.delete(content);
  }

  async function press(content: string, input: Input, options: PressOptions): Promise<Stored<Answer>> {
    const { lastPress = {}, newest, isPrivate = false } = options;
    const owner = currentOwner();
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
    /** For an answer that may belong to the last request. */
    const byLast = (): Stored<Answer>['by'] => {
      if (!last || (isSame && (isOfForm || rules.isStep))) return 'thisPress';
      return isSame ? 'earlierPress' : 'earlierPressWithOtherContent';
    };

    // 1. Was the last request processed? (A corrected edit is a new edit.)
    if (last && (isSame || !rules.isEdit)) {
      const found = await findAnswer(last).catch((error: unknown) => {
        if (error instanceof UnsureError) settle(lastPress, key);
        throw error;
      });
      if (found !== undefined) return answered(found, byLast());
    }

    // 2. It was not, so this one is sent. Which list is read may depend on what was corrected.
    const before = isSame ? last.before : (newest ?? (await readBefore(input)));
    // Another company was opened meanwhile, and the request would go there.
    if (currentOwner() !== owner) throw new UnsureError();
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
    // For a known key the service returns the first request's record, whatever the input is now.
    const by = rules.isKeyed ? byLast() : 'thisPress';
    try {
      return answered(await send(input, key, pressedAt), by);
    } catch (error) {
      if (isRefusal(error)) {
        // An earlier request with this key may have been processed.
        if (!last || !rules.isKeyed) settle(lastPress, key);
        throw error;
      }

      // 3. There was no answer. Network errors are mostly short, so one retry spares people another press.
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
    const content = currentOwner() + fingerprint(input);
    // The same request from two buttons that were pressed at once.
    const known = running.get(content);
    if (known) return known;
    const call = press(content, input, options).finally(() => running.delete(content));
    running.set(content, call);
    return call;
  };
}

/** For an idempotent call: after a network error it is sent again at once. */
export function repeatable<Args extends unknown[], Answer>(send: (...args: Args) => Promise<Answer>) {
  const call = sendOnce((args: Args) => send(...args), 'idempotent');
  return async (...args: Args) => (await call(args)).answer;
}
