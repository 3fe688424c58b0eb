import { Fragment, type ReactNode } from 'react';
import { useInfiniteScroll } from '../../../../common/loading/useInfiniteScroll';
import { useToday } from '../../../../common/values/useToday';

interface MessageListProps<Message extends { id: number }> {
  /** The newest last. */
  messages: readonly Message[];
  /** Shown above the first message. */
  top?: ReactNode;
  children(message: Message, before: Message | undefined): ReactNode;
}

/** The messages of a conversation. As there may be thousands, earlier ones are only rendered when scrolling up. */
export function MessageList<Message extends { id: number }>({
  messages,
  top,
  children,
}: MessageListProps<Message>) {
  // Re-renders the messages at midnight, as their times are relative to today.
  useToday();
  const { shown, end } = useInfiniteScroll(messages.length);
  const first = messages.length - shown;
  return (
    <>
      {end ? <div ref={end} /> : top}
      {messages.slice(first).map((message, index) => (
        <Fragment key={message.id}>{children(message, messages[first + index - 1])}</Fragment>
      ))}
    </>
  );
}
