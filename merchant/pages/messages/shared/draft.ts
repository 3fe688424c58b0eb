import type { LastPress } from '../../../../common/calls/sendOnce';
import type { SentMessage } from '../../../api/inbox/conversations';
import type { WayOut } from './waysOut';

/** The rules of a conversation's field, and of the messages that have left it and do not stand in the talk yet. */

export interface Outgoing {
  /** Below those of the messages that the service has numbered. */
  id: number;
  body: string;
  /** Meant for colleagues alone. */
  isNote: boolean;
  /** One that goes to another conversation stays in sight as `sent` until this one is left. */
  status: 'sending' | 'failed' | 'sent';
  isElsewhere: boolean;
  way: WayOut;
  input: unknown;
  /** The person, for when it fails after one has left. */
  to: string;
  /** The newest message that the conversation showed; this one will stand behind it. */
  newest: number;
  /** By it the message arrives once, however often it is sent, also after a reload. */
  lastPress: LastPress;
  /** The service has it, and the talk is still to be read again. */
  isStored?: boolean;
  /** Not for those who have gone to another conversation meanwhile, or write on. Does not outlive the page. */
  onSent?(answer: SentMessage): void;
}

export interface Draft {
  text: string;
  isNote: boolean;
  /** In the order in which they were written. */
  outbox: readonly Outgoing[];
  /** Has failed and stands in the field again, unchanged so far. */
  returned: Outgoing | null;
  /** Why the last one has failed. */
  error: unknown;
}

export const EMPTY: Draft = { text: '', isNote: false, outbox: [], returned: null, error: null };

export const isSending = ({ status }: Outgoing) => status === 'sending';
export const hasFailed = ({ status }: Outgoing) => status === 'failed';
export const unsent = (outbox: readonly Outgoing[]) => outbox.filter(({ status }) => status !== 'sent');

const without = (outbox: readonly Outgoing[], message: Outgoing) =>
  outbox.filter(({ id }) => id !== message.id);
const withStatus = (draft: Draft, status: Outgoing['status'], isMeant: (one: Outgoing) => boolean) => ({
  ...draft,
  outbox: draft.outbox.map((one) => (isMeant(one) ? { ...one, status } : one)),
});

/** A message that has failed goes back into the field, if it is the only one and nothing else has been begun there. */
function withReturned(draft: Draft): Draft {
  const [message, ...others] = unsent(draft.outbox);
  if (!message || others.length > 0 || draft.text || draft.isNote !== message.isNote) return draft;
  // A private answer to a comment stays away from the button that replies publicly.
  if (message.isElsewhere) return draft;
  return { ...draft, text: message.body, returned: message, outbox: without(draft.outbox, message) };
}

/** Makes room in the field: what came back stays what it was, and waits among the messages. */
const putAside = (draft: Draft): Draft =>
  draft.returned ? { ...draft, text: '', returned: null, outbox: [...draft.outbox, draft.returned] } : draft;

/** `isAllNew`: nothing is left of what stood there. */
export const typeText = (draft: Draft, text: string, isAllNew: boolean): Draft => ({
  ...(isAllNew ? putAside(draft) : draft),
  text,
  returned: null,
});

export const switchNote = (draft: Draft): Draft => ({ ...putAside(draft), isNote: !draft.isNote });

/**
 * The message leaves the field. One that came back and was not changed keeps what is known of its first presses, so that
 * it arrives once; another way out makes it another message.
 */
export function sendText(draft: Draft, written: Omit<Outgoing, 'body' | 'isNote' | 'status'>): Draft {
  const { text: body, outbox, returned } = draft;
  // What answers a comment goes to the customer, also while notes are being written.
  const isNote = draft.isNote && written.way === 'reply';
  const same = returned?.way === written.way ? returned : null;
  const message: Outgoing = { ...written, ...same, id: written.id, body, isNote, status: 'sending' };
  return { ...draft, text: '', returned: null, error: null, outbox: [...outbox, message] };
}

/** With those behind it, which have waited for it. */
export const sendAgain = (draft: Draft, { id }: Outgoing): Draft => ({
  ...withStatus(draft, 'sending', (one) => hasFailed(one) && one.id <= id),
  error: null,
});

/** Into the field, to be corrected or deleted. */
export const takeBack = (draft: Draft, message: Outgoing): Draft => ({
  ...draft,
  text: message.body,
  isNote: message.isNote,
  error: null,
  outbox: without(draft.outbox, message),
});

export const saysTheSame = (one: Outgoing, other: Outgoing) =>
  one.way === other.way && one.isNote === other.isNote && one.body.trim() === other.body.trim();

/**
 * `number` is what the message has in the talk. Unsent ones with the same words are looked for behind it, or all of them
 * would seem to have arrived.
 */
function takeNumber(draft: Draft, message: Outgoing, number: number): Draft {
  const behind = (one: Outgoing) =>
    saysTheSame(one, message) ? { ...one, newest: Math.max(one.newest, number) } : one;
  return { ...draft, outbox: draft.outbox.map(behind), returned: draft.returned && behind(draft.returned) };
}

export const noteStored = (draft: Draft, message: Outgoing): Draft => ({
  ...draft,
  outbox: draft.outbox.map((one) => (one.id === message.id ? { ...one, isStored: true } : one)),
});

export function hasArrived(draft: Draft, message: Outgoing, number: number, isOnShow: boolean): Draft {
  const now = takeNumber(draft, message, number);
  return message.isElsewhere && isOnShow
    ? withStatus(now, 'sent', ({ id }) => id === message.id)
    : { ...now, outbox: without(now.outbox, message) };
}

/** What has arrived elsewhere is no longer in sight. */
export const leave = (draft: Draft): Draft =>
  draft.outbox.length > 0 ? { ...draft, outbox: unsent(draft.outbox) } : draft;

/** Those behind it wait with it. */
export const fail = (draft: Draft, error: unknown): Draft =>
  withReturned({ ...withStatus(draft, 'failed', isSending), error });

/** Those that may stand in the talk all the same: on a bad line a message can arrive although nothing has said so. */
export const inDoubt = ({ outbox, returned }: Draft) =>
  [...outbox, ...(returned ? [returned] : [])].filter(({ lastPress }) => lastPress.unanswered !== undefined);

/** It was said to have failed, and nobody has changed it since. */
export function arrivedLate(draft: Draft, message: Outgoing, number: number): Draft {
  const now = takeNumber(draft, message, number);
  const outbox = without(now.outbox, message);
  const isInField = now.returned?.id === message.id;
  const rest = isInField ? { ...now, text: '', returned: null } : { ...now, outbox };
  return rest.returned || outbox.some(hasFailed) ? rest : { ...rest, error: null };
}

/** As the page finds it when it has been loaded anew. An older build kept less of it. */
export const revive = ({ text, isNote, outbox = [], returned = null }: Draft, newId: () => number): Draft =>
  withReturned({
    ...EMPTY,
    text,
    isNote,
    returned: returned && { ...returned, id: newId() },
    outbox: unsent(outbox)
      .filter(({ isStored }) => !isStored)
      .map((one) => ({ ...one, id: newId(), status: 'failed', lastPress: one.lastPress ?? {} })),
  });
