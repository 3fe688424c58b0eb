import { Button, Loader, Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { failureText } from '../../failures/failureText';
import { useLocalize } from '../words';
import classes from './SlipList.module.css';
import type { Slip } from './useSlips';

interface SlipListProps<Content> {
  slips: readonly Slip<Content>[];
  onEdit(slip: Slip<Content>): void;
  onRemove(slip: Slip<Content>): void;
  /** Replaces "Not saved yet". */
  title?: string;
  /** Renders the record's label; by default its `text`. */
  nameOf?(slip: Slip<Content>): ReactNode;
  /** Gives the reason that is shown for a refused record; by default the service's. */
  reasonOf?: ((failure: unknown) => string) | undefined;
}

/** Only on touch screens: elsewhere the next record's field has the focus and stays in view. */
function reveal(reason: HTMLElement | null): void {
  if (matchMedia('(pointer: coarse)').matches) reason?.scrollIntoView({ block: 'nearest' });
}

/** Records that were refused or put aside, with the reason. */
export function SlipList<Content>({
  slips,
  onEdit,
  onRemove,
  title,
  nameOf = ({ text }) => text,
  reasonOf = failureText,
}: SlipListProps<Content>) {
  const localize = useLocalize();
  const waiting = slips.filter(({ isSending }) => !isSending);
  if (waiting.length === 0) return null;
  const heading = title ?? localize('notSavedYet');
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
          <Text component="span" lineClamp={4} dir="auto">
            {nameOf(slip)}
          </Text>
          <Button size="compact-sm" onClick={() => onEdit(slip)}>
            {localize('edit')}
          </Button>
          <Button
            size="compact-sm"
            variant="subtle"
            color="red"
            // Keeps the focus in the field where the next record is being typed.
            onMouseDown={(event) => event.preventDefault()}
            onClick={() => onRemove(slip)}
          >
            {localize('remove')}
          </Button>
          {Boolean(slip.failure) && (
            <p role="alert" ref={reveal}>
              <bdi>{reasonOf(slip.failure)}</bdi>
            </p>
          )}
        </li>
      ))}
    </ul>
  );
}

/** Records that are being sent, in one line without a layout shift. */
export function SlipsBeingSent({ slips }: { slips: readonly Slip[] }) {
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
