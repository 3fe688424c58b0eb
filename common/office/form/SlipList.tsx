import { Button, Loader, Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { failureText } from '../../failures/failureText';
import { useSay } from '../words';
import classes from './SlipList.module.css';
import type { Slip } from './useSlips';

interface SlipListProps<Content> {
  slips: readonly Slip<Content>[];
  onEdit(slip: Slip<Content>): void;
  onRemove(slip: Slip<Content>): void;
  /** In place of "Not saved yet". */
  title?: string;
  /** Where people know them by more than a text. */
  nameOf?(slip: Slip<Content>): ReactNode;
  /** Why one was refused, where the page has words of its own. */
  reasonOf?: ((failure: unknown) => string) | undefined;
}

/** By touch people look where they have pressed. */
function reveal(reason: HTMLElement | null): void {
  if (matchMedia('(pointer: coarse)').matches) reason?.scrollIntoView({ block: 'nearest' });
}

/** What has left its form and waits for somebody to look at it, with the reason. */
export function SlipList<Content>({
  slips,
  onEdit,
  onRemove,
  title,
  nameOf = ({ text }) => text,
  reasonOf = failureText,
}: SlipListProps<Content>) {
  const say = useSay();
  const waiting = slips.filter(({ isSending }) => !isSending);
  if (waiting.length === 0) return null;
  const heading = title ?? say('notSavedYet');
  return (
    <ul
      className={classes.slips}
      aria-label={heading}
      data-refused={waiting.some(({ failure }) => failure) || undefined}
    >
      <Text component="li" role="presentation" size="xs" c="dimmed">
        {heading}
      </Text>
      {waiting.map((slip) => (
        <li key={slip.id}>
          <Text component="span" truncate dir="auto">
            {nameOf(slip)}
          </Text>
          <Button size="compact-sm" onClick={() => onEdit(slip)}>
            {say('edit')}
          </Button>
          <Button size="compact-sm" variant="subtle" color="red" onClick={() => onRemove(slip)}>
            {say('remove')}
          </Button>
          {Boolean(slip.failure) && (
            <p role="alert" ref={reveal}>
              {reasonOf(slip.failure)}
            </p>
          )}
        </li>
      ))}
    </ul>
  );
}

/** Those that are not answered yet, in one line, which moves nothing. */
export function SlipsOnTheirWay({ slips }: { slips: readonly Slip[] }) {
  const sending = slips.filter(({ isSending }) => isSending);
  if (sending.length === 0) return null;
  return (
    <div className={classes.onTheirWay}>
      <div>
        <Loader size={12} />
        <Text component="span" size="xs" truncate dir="auto">
          {sending.map(({ text }) => text).join(' | ')}
        </Text>
      </div>
    </div>
  );
}
