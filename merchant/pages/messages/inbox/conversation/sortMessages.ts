import type { ConversationMessage } from '../../../../api/inbox/conversations';

const timeOf = ({ occurred_at }: Pick<ConversationMessage, 'occurred_at'>) =>
  Date.parse(occurred_at ?? '') || 0;

/** Sorts messages by time. Those without a time come first. */
export const sortMessages = <Message extends Pick<ConversationMessage, 'id' | 'occurred_at'>>(
  messages: readonly Message[],
): Message[] => messages.toSorted((one, other) => timeOf(one) - timeOf(other) || one.id - other.id);
