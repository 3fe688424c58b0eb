import type { QueryKey } from '@tanstack/react-query';
import { type Again, type Send, sendOnce } from '../../calls/sendOnce';

interface ChangeRules<Input, Answer> {
  /**
   * `key` and `pressedAt` stay the same until the service has answered this press: for services that count each key
   * once.
   */
  send(input: Input, key: string, pressedAt: number): Promise<Answer>;
  /** What has to be read again: after success, after a refusal, and when nobody knows. */
  touches(input: NoInfer<Input>): readonly QueryKey[];
  again: Again<NoInfer<Input>, NoInfer<Answer>>;
}

export interface Change<Input, Answer> {
  run: Send<Input, Answer>;
  touches(input: Input): readonly QueryKey[];
  /**
   * The call whose list shows a new record: a page that has just read that list doesn't read it again before the press.
   */
  list?: unknown;
}

/** Declares beside a call what makes it safe to press its button. */
export const defineChange = <Input = void, Answer = unknown>({
  send,
  touches,
  again,
}: ChangeRules<Input, Answer>): Change<Input, Answer> => ({
  run: sendOnce(send, again),
  touches,
  list: typeof again === 'object' && 'list' in again ? again.list : undefined,
});
