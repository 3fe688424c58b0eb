import { ExplainedError, failureWords } from '../failures/failureText';
import { fingerprint } from '../values/fingerprint';
import { newId } from '../values/newId';
import { currentOwner, currentPlace } from './owner';
import { type CreatedRecords, type Retry, rulesOf, UNREADABLE } from './retry';
import { isHeldByForm, needsManualCheck, noteAnswered, noteUnanswered } from './unansweredRequests';

/*
 * Makes sure that a request takes effect once, even if its response gets lost. A press is one submission by the user. The
 * next press first finds out, with the strategy given as `Retry`, whether the last request was processed. If it wasn't,
 * the new one is sent. If it was:
 *
 * | the next press comes from               | it returns        | the user is told                         |
 * | --------------------------------------- | ----------------- | ---------------------------------------- |
 * | the same form, unchanged                | the last response | nothing                                  |
 * | the same form, corrected                | the last response | that the corrections may be missing (1)  |
 * | elsewhere, unchanged, within 10 minutes | the last response | that a second record may be missing (2)  |
 * | elsewhere, with other content, or later | its own response  | nothing, as it is a new request          |
 *
 * (1) Except for edits, which are sent as corrected. With `keyed` there is no way to know whether the last request was
 * processed, so the user is always told. After a reload the form may already contain the next record: it keeps its values,
 * and the following press sends them.
 * (2) Except for a step of one record, such as posting it, which is never meant twice. And if the last request belongs to
 * another form that is still open, this one is new and gets sent.
 *
 * After a reload only open forms know their last request. Any other press on that page is rejected once, asking the user
 * to check first: see `unansweredRequests.ts`.
 */

/** A request that has been sent and has no response yet. */
export interface Attempt {
  input: unknown;
  /** The idempotency key: the same until there is a response. */
  key: string;
  /** Time of the first attempt, for services whose keys contain it. */
  pressedAt: number;
  /** The state before the request, to recognise its effect: mostly the newest record's id. */
  before: number;
  /** Two different inputs were sent with this key, and either may have been processed. */
  isMixed: boolean;
  /** Whether it can still be looked up after a reload, which loses the input's files. */
  isTraceable: boolean;
  /** Restored after a reload. */
  isRevived?: boolean;
}

/**
 * State between two presses. Each form, queued record or message owns one and passes it with every press; `unanswered` is
 * set and deleted here.
 */
export interface LastPress {
  unanswered?: Attempt;
}

export interface PressOptions {
  lastPress?: LastPress;
  /** The id of the newest record on the page, which saves requesting the list again. */
  newest?: number | undefined;
  /** Equal content from elsewhere never counts as this request: for messages, which often have the same text. */
  isPrivate?: boolean;
}

export interface Stored<Answer> {
  answer: Answer;
  /**
   * Which press the response belongs to. Pressing again in the same form, unchanged, is still the same press. Unless it is
   * `thisPress`, the user has to be told.
   */
  by: 'thisPress' | 'earlierPress' | 'earlierPressWithOtherContent';
}

export type Send<Input, Answer> = (input: Input, options?: PressOptions) => Promise<Stored<Answer>>;

/** It is unknown whether the request was processed. The user has to check, and the next press is a new request. */
export class UnsureError extends ExplainedError {
  constructor() {
    super(failureWords().mayHaveArrived);
  }
}

/** An error from the service itself: nothing was done. After a gateway's error page or a network error that is unknown. */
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

/** Wraps a call so that pressing its button again never does the same thing twice. */
export function sendOnce<Input, Answer>(
  send: (input: Input, key: string, pressedAt: number) => Promise<Answer>,
  retry: Retry<NoInfer<Input>, NoInfer<Answer>>,
): Send<Input, Answer> {
  const rules = rulesOf<Input, Answer>(retry);
  /** Whether a new press creates another record, unlike a step of an existing one. */
  const createsRecord = rules.isKeyed || rules.before !== undefined;
  /** Keys: person, company and input. */
  const running = new Map<string, Promise<Stored<Answer>>>();
  const unanswered = new Map<string, Attempt>();
  /** Records that this page has created, which are excluded when looking for a lost one. */
  const created: { id: unknown; content: string; at: number }[] = [];

  function createdSince(time: number, input: unknown): CreatedRecords {
    const isEqual = ({ id, content, at }: (typeof created)[number]) =>
      id === undefined && at >= time && content === fingerprint(input);
    return { ids: new Set(created.map(({ id }) => id)), count: created.filter(isEqual).length };
  }

  /** The response to an earlier request, if it was processed. */
  async function findAnswer({ key, pressedAt, before, ...attempt }: Attempt): Promise<Answer | undefined> {
    const input = attempt.input as Input;
    if (!rules.doneBefore)
      return before === UNREADABLE ? undefined : rules.find?.(input, before, createdSince(pressedAt, input));
    try {
      // Undefined would mean that it wasn't processed.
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

  /** An unanswered request with the same content whose form has been closed. */
  function findAbandoned(content: string): Attempt | undefined {
    for (const [one, { pressedAt }] of unanswered) {
      if (Date.now() - pressedAt > REMEMBERED_MS) unanswered.delete(one);
    }
    const attempt = unanswered.get(content);
    return attempt && !isHeldByForm(attempt.key) ? attempt : undefined;
  }

  /** There is a response, so the next press is a new request. */
  function settle(lastPress: LastPress, key: string): void {
    delete lastPress.unanswered;
    noteAnswered(key);
    for (const [content, attempt] of unanswered) if (attempt.key === key) unanswered.delete(content);
  }

  async function press(content: string, input: Input, options: PressOptions): Promise<Stored<Answer>> {
    const { lastPress = {}, newest, isPrivate = false } = options;
    const owner = currentOwner();
    const isFromForm = lastPress.unanswered !== undefined;
    const last = lastPress.unanswered ?? (isPrivate ? undefined : findAbandoned(content));
    const isNoted = createsRecord && !isPrivate;
    if (isNoted && !last && needsManualCheck(currentPlace())) throw new UnsureError();

    const { key, pressedAt } = last ?? { key: newId(), pressedAt: Date.now() };
    const isSame = last !== undefined && !last.isMixed && fingerprint(last.input) === fingerprint(input);
    const answered = (answer: Answer, by: Stored<Answer>['by']): Stored<Answer> => {
      settle(lastPress, key);
      const { id } = (answer ?? {}) as { id?: unknown };
      if (createsRecord) created.push({ id, content: fingerprint(input), at: Date.now() });
      return { answer, by };
    };
    /** For a response that may belong to the last request. */
    const byLast = (): Stored<Answer>['by'] => {
      if (!last || (isSame && (isFromForm || !createsRecord))) return 'thisPress';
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

    // 2. It wasn't, so this one is sent. Corrections may change which list has to be read.
    const before = isSame ? last.before : (newest ?? (await readBefore(input)));
    // Another company has been opened since, and the request would go there.
    if (currentOwner() !== owner) throw new UnsureError();
    const isPlainText = fingerprint(input) === JSON.stringify(input);
    const attempt: Attempt = {
      input,
      key,
      pressedAt,
      before,
      isMixed: Boolean(rules.isKeyed && last && !isSame),
      isTraceable: rules.isKeyed || (rules.find !== undefined && before !== UNREADABLE && isPlainText),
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

      // 3. There was no response. Most network errors are short, so one retry saves the user another press.
      if (rules.isSafeTwice && isCutLine(error)) {
        const retried = await send(input, key, pressedAt).catch(() => {
          throw error;
        });
        return answered(retried, by);
      }
      const found = await findAnswer(attempt).catch((failure: unknown) => {
        if (!(failure instanceof UnsureError)) return undefined;
        settle(lastPress, key);
        throw failure;
      });
      if (found !== undefined) return answered(found, 'thisPress');
      if (before === UNREADABLE) throw new UnsureError();
      throw error;
    }
  }

  return (input, options = {}) => {
    const content = currentOwner() + fingerprint(input);
    // Two buttons may send the same request at the same time.
    const known = running.get(content);
    if (known) return known;
    const call = press(content, input, options).finally(() => running.delete(content));
    running.set(content, call);
    return call;
  };
}

/** For an idempotent call: after a network error it is sent again at once. */
export function withRetry<Args extends unknown[], Answer>(send: (...args: Args) => Promise<Answer>) {
  const call = sendOnce((args: Args) => send(...args), 'idempotent');
  return async (...args: Args) => (await call(args)).answer;
}
