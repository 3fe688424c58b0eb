import type { QueryKey } from '@tanstack/react-query';
import { type Retry, type Send, sendOnce } from '../../calls/sendOnce';

interface ChangeRules<Input, Answer> {
  /**
   * `key` and `pressedAt` stay the same until the service has answered this press: for services that count each key
   * once.
   */
  send(input: Input, key: string, pressedAt: number): Promise<Answer>;
  /** What has to be read again: after success, after a refusal, and when nobody knows. */
  touches(input: NoInfer<Input>): readonly QueryKey[];
  /** How the next press finds out whether one has counted that got no answer. */
  retry: Retry<NoInfer<Input>, NoInfer<Answer>>;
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
  retry,
}: ChangeRules<Input, Answer>): Change<Input, Answer> => ({
  run: sendOnce(send, retry),
  touches,
  list: typeof retry === 'object' && 'list' in retry ? retry.list : undefined,
});
