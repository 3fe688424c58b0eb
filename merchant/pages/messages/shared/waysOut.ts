import type { QueryClient } from '@tanstack/react-query';
import type { Change } from '../../../../common/office/calls/defineChange';
import {
  conversationQueries,
  messageChanges,
  type SentMessage,
  showSent,
} from '../../../api/inbox/conversations';
import { chatChanges, showChatMessage } from '../../../api/inbox/staffChat';

/** Staff go where their private answer stands: what they type meanwhile needs a field that is there at once. */
const loadThread = (queryClient: QueryClient, _: unknown, { messenger_thread }: SentMessage = {}) =>
  messenger_thread &&
  queryClient.prefetchQuery({ ...conversationQueries.detail(messenger_thread.id), retry: false });

/**
 * How messages go out, by names that a message keeps over a reload. `show` draws one before its conversation has been
 * read again.
 */
const WAYS_OUT = {
  reply: { change: messageChanges.send, show: showSent },
  privateReply: { change: messageChanges.replyPrivately, show: loadThread },
  publicReply: { change: messageChanges.replyPublicly },
  chat: { change: chatChanges.send, show: showChatMessage },
};
export type WayOut = keyof typeof WAYS_OUT;
export type InputOf<Way extends WayOut> = Parameters<(typeof WAYS_OUT)[Way]['change']['run']>[0];

interface AnyWay {
  change: Change<never, SentMessage | undefined>;
  show?(queryClient: QueryClient, input: never, answer: SentMessage | undefined): unknown;
}
export const wayOut = (name: WayOut): AnyWay => WAYS_OUT[name];
