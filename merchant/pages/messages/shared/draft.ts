import type { LastPress } from '../../../../common/calls/sendOnce';
import type { SentMessage } from '../../../api/inbox/conversations';
import type { SendMethod } from './sendMethods';

/** State of a conversation's message field, and of its outbox: messages that its data doesn't contain yet. */

export interface OutgoingMessage {
  /** A temporary id, lower than all ids of the service. */
  id: number;
  body: string;
  /** Whether it is an internal note. */
  isNote: boolean;
  /** Only messages to another conversation become `sent`. They stay visible until this conversation is closed. */
  status: 'sending' | 'failed' | 'sent';
  isElsewhere: boolean;
  way: SendMethod;
  input: unknown;
  /** Name of the recipient, for an error after the conversation was closed. */
  to: string;
  /** Id of the newest message in the conversation at that time. This message gets a higher one. */
  newest: number;
  /** Identifies retries, also after a reload, so that the message is only sent once. */
  lastPress: LastPress;
  /** The service has saved it, but the conversation isn't refetched yet. */
  isStored?: boolean;
  /** Not called if the user has left the conversation or is typing again. Lost on reload. */
  onSent?(answer: SentMessage): void;
}

export interface Draft {
  text: string;
  isNote: boolean;
  /** Oldest first. */
  outbox: readonly OutgoingMessage[];
  /** A failed message that is back in the field and not edited yet. */
  returned: OutgoingMessage | null;
  /** Error of the last message. */
  error: unknown;
}

export const EMPTY_DRAFT: Draft = { text: '', isNote: false, outbox: [], returned: null, error: null };

export const isSending = ({ status }: OutgoingMessage) => status === 'sending';
export const hasFailed = ({ status }: OutgoingMessage) => status === 'failed';
export const unsentMessages = (outbox: readonly OutgoingMessage[]) =>
  outbox.filter(({ status }) => status !== 'sent');

const withoutMessage = (outbox: readonly OutgoingMessage[], message: OutgoingMessage) =>
  outbox.filter(({ id }) => id !== message.id);
const withStatus = (
  draft: Draft,
  status: OutgoingMessage['status'],
  matches: (one: OutgoingMessage) => boolean,
) => ({
  ...draft,
  outbox: draft.outbox.map((one) => (matches(one) ? { ...one, status } : one)),
});

/** Returns a failed message to the field, if it is the only one and the field is empty. */
function returnFailedToField(draft: Draft): Draft {
  const [message, ...others] = unsentMessages(draft.outbox);
  if (!message || others.length > 0 || draft.text || draft.isNote !== message.isNote) return draft;
  // Not private replies to a comment, as they could be posted publicly by mistake.
  if (message.isElsewhere) return draft;
  return { ...draft, text: message.body, returned: message, outbox: withoutMessage(draft.outbox, message) };
}

/** Clears the field. A returned message goes back to the outbox unchanged. */
const clearField = (draft: Draft): Draft =>
  draft.returned ? { ...draft, text: '', returned: null, outbox: [...draft.outbox, draft.returned] } : draft;

/** `isReplaced`: the text has been replaced completely. */
export const changeText = (draft: Draft, text: string, isReplaced: boolean): Draft => ({
  ...(isReplaced ? clearField(draft) : draft),
  text,
  returned: null,
});

export const toggleNoteMode = (draft: Draft): Draft => ({ ...clearField(draft), isNote: !draft.isNote });

/**
 * Moves the text from the field to the outbox. A returned message that is unchanged keeps its `lastPress`, so that it
 * is only sent once, unless it is now sent in another way.
 */
export function moveToOutbox(
  draft: Draft,
  written: Omit<OutgoingMessage, 'body' | 'isNote' | 'status'>,
): Draft {
  const { text: body, outbox, returned } = draft;
  // Replies to a comment go to the customer, even in note mode.
  const isNote = draft.isNote && written.way === 'reply';
  const same = returned?.way === written.way ? returned : null;
  const message: OutgoingMessage = { ...written, ...same, id: written.id, body, isNote, status: 'sending' };
  return { ...draft, text: '', returned: null, error: null, outbox: [...outbox, message] };
}

/** Also sends the later messages, which have waited for this one. */
export const retryMessage = (draft: Draft, { id }: OutgoingMessage): Draft => ({
  ...withStatus(draft, 'sending', (one) => hasFailed(one) && one.id <= id),
  error: null,
});

/** Moves a message back to the field, to edit or delete it. */
export const moveToField = (draft: Draft, message: OutgoingMessage): Draft => ({
  ...draft,
  text: message.body,
  isNote: message.isNote,
  error: null,
  outbox: withoutMessage(draft.outbox, message),
});

export const hasSameContent = (one: OutgoingMessage, other: OutgoingMessage) =>
  one.way === other.way && one.isNote === other.isNote && one.body.trim() === other.body.trim();

/**
 * `messageId` is the id in the conversation. Unsent messages with the same text are only searched for after it, or all
 * of them would seem to be sent.
 */
function noteMessageId(draft: Draft, message: OutgoingMessage, messageId: number): Draft {
  const afterMessage = (one: OutgoingMessage) =>
    hasSameContent(one, message) ? { ...one, newest: Math.max(one.newest, messageId) } : one;
  return {
    ...draft,
    outbox: draft.outbox.map(afterMessage),
    returned: draft.returned && afterMessage(draft.returned),
  };
}

export const markStored = (draft: Draft, message: OutgoingMessage): Draft => ({
  ...draft,
  outbox: draft.outbox.map((one) => (one.id === message.id ? { ...one, isStored: true } : one)),
});

export function markSent(
  draft: Draft,
  message: OutgoingMessage,
  messageId: number,
  isVisible: boolean,
): Draft {
  const now = noteMessageId(draft, message, messageId);
  return message.isElsewhere && isVisible
    ? withStatus(now, 'sent', ({ id }) => id === message.id)
    : { ...now, outbox: withoutMessage(now.outbox, message) };
}

/** Removes messages that were sent to another conversation. */
export const removeSent = (draft: Draft): Draft =>
  draft.outbox.length > 0 ? { ...draft, outbox: unsentMessages(draft.outbox) } : draft;

/** Also sets the later messages to failed, as they wait for this one. */
export const markFailed = (draft: Draft, error: unknown): Draft =>
  returnFailedToField({ ...withStatus(draft, 'failed', isSending), error });

/** Messages without a response. They may have been sent all the same. */
export const getUnconfirmedMessages = ({ outbox, returned }: Draft) =>
  [...outbox, ...(returned ? [returned] : [])].filter(({ lastPress }) => lastPress.unanswered !== undefined);

/** For a message that was shown as failed, and not changed since. */
export function markFailedAsSent(draft: Draft, message: OutgoingMessage, messageId: number): Draft {
  const now = noteMessageId(draft, message, messageId);
  const outbox = withoutMessage(now.outbox, message);
  const isInField = now.returned?.id === message.id;
  const rest = isInField ? { ...now, text: '', returned: null } : { ...now, outbox };
  return rest.returned || outbox.some(hasFailed) ? rest : { ...rest, error: null };
}

/** Restores a draft after a reload. Older builds may have stored fewer fields. */
export const restoreDraft = (
  { text, isNote, outbox = [], returned = null }: Draft,
  newId: () => number,
): Draft =>
  returnFailedToField({
    ...EMPTY_DRAFT,
    text,
    isNote,
    returned: returned && { ...returned, id: newId() },
    outbox: unsentMessages(outbox)
      .filter(({ isStored }) => !isStored)
      .map((one) => ({ ...one, id: newId(), status: 'failed', lastPress: one.lastPress ?? {} })),
  });
