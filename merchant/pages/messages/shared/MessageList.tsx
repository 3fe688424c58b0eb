import { Fragment, type ReactNode } from 'react';
import { useShownInSteps } from '../../../../common/loading/useShownInSteps';
import { useToday } from '../../../../common/values/useToday';

interface MessageListProps<Message extends { id: number }> {
  /** The newest last. */
  messages: readonly Message[];
  /** Above the first of them. */
  top?: ReactNode;
  children(message: Message, before: Message | undefined): ReactNode;
}

/** What was said. A talk may have thousands of messages: earlier ones are drawn as one scrolls up to them. */
export function MessageList<Message extends { id: number }>({
  messages,
  top,
  children,
}: MessageListProps<Message>) {
  // Midnight draws all of them anew: their times tell how many days ago they were written.
  useToday();
  const { shown, end } = useShownInSteps(messages.length);
  const first = messages.length - shown;
  return (
    <>
      {end ? <div ref={end} /> : top}
      {messages.slice(first).map((message, place) => (
        <Fragment key={message.id}>{children(message, messages[first + place - 1])}</Fragment>
      ))}
    </>
  );
}
