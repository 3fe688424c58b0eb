import { Button, Loader, Text } from '@mantine/core';
import { failureText } from '../../failures/failureText';
import { useSay } from '../words';
import classes from './SlipList.module.css';
import type { Slip } from './useSlips';

interface SlipListProps {
  slips: readonly Slip[];
  onEdit(slip: Slip): void;
  onRemove(slip: Slip): void;
  /** Why one was refused, where the page has words of its own. */
  reasonOf?: ((failure: unknown) => string) | undefined;
}

/** What has left a form: those that wait for somebody with the reason, and in one line those on their way. */
export function SlipList({ slips, onEdit, onRemove, reasonOf = failureText }: SlipListProps) {
  const say = useSay();
  const onTheirWay = slips.filter(({ isSending }) => isSending);
  const waiting = slips.filter(({ isSending }) => !isSending);
  return (
    <>
      {waiting.length > 0 && (
        <ul className={classes.slips}>
          {waiting.map((slip) => (
            <li key={slips.indexOf(slip)}>
              <Text component="span" truncate dir="auto">
                {slip.text}
              </Text>
              <Button size="compact-sm" onClick={() => onEdit(slip)}>
                {say('edit')}
              </Button>
              <Button size="compact-sm" variant="subtle" color="red" onClick={() => onRemove(slip)}>
                {say('remove')}
              </Button>
              {Boolean(slip.failure) && <p role="alert">{reasonOf(slip.failure)}</p>}
            </li>
          ))}
        </ul>
      )}
      {onTheirWay.length > 0 && (
        <div className={classes.onTheirWay}>
          <div>
            <Loader size={12} />
            <Text component="span" size="xs" truncate dir="auto">
              {onTheirWay.map(({ text }) => text).join(' | ')}
            </Text>
          </div>
        </div>
      )}
    </>
  );
}
