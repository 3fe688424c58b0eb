import type { QueryClient } from '@tanstack/react-query';
import type { Change } from '../../../../common/office/calls/defineChange';
import {
  cacheSentMessage,
  conversationQueries,
  messageChanges,
  type SentMessage,
} from '../../../api/inbox/conversations';
import { cacheChatMessage, chatChanges } from '../../../api/inbox/staffChat';

/**
 * After a private reply, its thread is opened. Preloads it, so that its field is there at once for users who type on.
 */
const loadThread = (queryClient: QueryClient, _: unknown, { messenger_thread }: SentMessage = {}) =>
  messenger_thread &&
  queryClient.prefetchQuery({ ...conversationQueries.detail(messenger_thread.id), retry: false });

/** Ways to send a message, by a name that survives a reload. `show` adds the message before the refetch. */
const SEND_METHODS = {
  reply: { change: messageChanges.send, show: cacheSentMessage },
  privateReply: { change: messageChanges.replyPrivately, show: loadThread },
  publicReply: { change: messageChanges.replyPublicly },
  chat: { change: chatChanges.send, show: cacheChatMessage },
};
export type SendMethod = keyof typeof SEND_METHODS;
export type SendInput<Way extends SendMethod> = Parameters<(typeof SEND_METHODS)[Way]['change']['run']>[0];

interface AnySendMethod {
  change: Change<never, SentMessage | undefined>;
  show?(queryClient: QueryClient, input: never, answer: SentMessage | undefined): unknown;
}
export const getSendMethod = (name: SendMethod): AnySendMethod => SEND_METHODS[name];
