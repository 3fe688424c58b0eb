import type { QueryKey } from '@tanstack/react-query';
import type { Retry } from '../../calls/retry';
import { type Send, sendOnce } from '../../calls/sendOnce';

interface ChangeRules<Input, Answer> {
  /** `key` and `pressedAt` stay the same until there is a response: for services that process each key once. */
  send(input: Input, key: string, pressedAt: number): Promise<Answer>;
  /** The queries to invalidate, after success and after failure. */
  invalidates(input: NoInfer<Input>): readonly QueryKey[];
  /** How to go on after a request without a response. */
  retry: Retry<NoInfer<Input>, NoInfer<Answer>>;
}

export interface Change<Input, Answer> {
  run: Send<Input, Answer>;
  invalidates(input: Input): readonly QueryKey[];
  /**
   * The call that lists the new record: if the page has just read that list, it isn't read again before the request.
   */
  list?: unknown;
}

/** Declares a mutation for `useChange`: its request, what it invalidates, and how it may be repeated. */
export const defineChange = <Input = void, Answer = unknown>({
  send,
  invalidates,
  retry,
}: ChangeRules<Input, Answer>): Change<Input, Answer> => ({
  run: sendOnce(send, retry),
  invalidates,
  list: typeof retry === 'object' ? retry.list : undefined,
});
