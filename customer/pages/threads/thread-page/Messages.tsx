import { Text } from '@mantine/core';
import { useLayoutEffect, useRef } from 'react';
import { useInfiniteScroll } from '../../../../common/loading/useInfiniteScroll';
import type { ThreadMessage } from '../../../api/threads';
import { MessageBubble } from './MessageBubble';
import classes from './Messages.module.css';

export function Messages({ messages }: { messages: readonly ThreadMessage[] }) {
  const band = useRef<HTMLDivElement>(null);
  const count = messages.length;
  const { shown, end } = useInfiniteScroll(count);
  // biome-ignore lint/correctness/useExhaustiveDependencies: every new message comes into view
  useLayoutEffect(() => {
    // With `column-reverse` 0 is the bottom.
    band.current?.scrollTo(0, 0);
  }, [count]);
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: without it the keyboard cannot scroll through the messages
    <div ref={band} className={classes.band} role="log" aria-label="Conversation" tabIndex={0}>
      {count === 0 ? (
        <Text c="dimmed" m="auto">
          No messages yet.
        </Text>
      ) : (
        <>
          <ol className={classes.messages}>
            {messages.slice(count - shown).map((message) => (
              <MessageBubble key={message.id} message={message} />
            ))}
          </ol>
          {/* Displayed above the list because of `column-reverse`. */}
          <div ref={end} />
        </>
      )}
    </div>
  );
}
