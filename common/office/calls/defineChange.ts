import type { QueryKey } from '@tanstack/react-query';
import { ApiError } from './ApiError';

interface ChangeRules<Input, Answer> {
  /** `key` stays the same until this input has got an answer: for services that count each key once. */
  send(input: Input, key: string): Promise<Answer>;
  /** What has to be read again: after success, after a refusal, and when nobody knows. */
  touches(input: NoInfer<Input>): readonly QueryKey[];
  /**
   * What a second press does when the first one got no answer, so that nobody knows whether it counted. `harmless`:
   * sends it again. `keyed`: sends it again with the same key. Else a function that looks whether it is there
   * already, since about the given time of this device's clock, and gives what would have been the answer.
   */
  again:
    | 'harmless'
    | 'keyed'
    | ((input: NoInfer<Input>, since: Date) => Promise<NoInfer<Answer> | undefined>);
}

export interface Change<Input, Answer> {
  /** Joins the running call when the same is asked for again. */
  run(input: Input): Promise<Answer>;
  touches(input: Input): readonly QueryKey[];
}

interface Attempt {
  key: string;
  since: Date;
}

let owner = '';

/** Said by a program when another company or tenant is opened: the same input is then another change. */
export function changesBelongTo(company: string): void {
  owner = company;
}

/** Declares beside a call what makes it safe to press its button. Inputs hold no time and no random number. */
export function defineChange<Input = void, Answer = unknown>({
  send,
  touches,
  again,
}: ChangeRules<Input, Answer>): Change<Input, Answer> {
  const running = new Map<string, Promise<Answer>>();
  const unanswered = new Map<string, Attempt>();

  async function attempt(name: string, input: Input): Promise<Answer> {
    const last = unanswered.get(name);
    if (last && typeof again === 'function') {
      const found = await again(input, last.since);
      if (found !== undefined) {
        unanswered.delete(name);
        return found;
      }
    }
    const { key } = last ?? { key: crypto.randomUUID() };
    unanswered.set(name, { key, since: last?.since ?? new Date() });
    try {
      const answer = await send(input, key);
      unanswered.delete(name);
      return answer;
    } catch (error) {
      // A gateway's page says nothing about what the service did.
      if (error instanceof ApiError && error.isExplained) unanswered.delete(name);
      throw error;
    }
  }

  return {
    touches,
    run(input) {
      const name = owner + nameOf(input);
      const known = running.get(name);
      if (known) return known;
      const call = attempt(name, input).finally(() => running.delete(name));
      running.set(name, call);
      return call;
    },
  };
}

/** The same text for the same input; a file counts by its name, size and time. */
const nameOf = (input: unknown): string =>
  JSON.stringify(input, (_, value) => {
    if (value instanceof File) return [value.name, value.size, value.lastModified];
    if (value instanceof FormData) return [...value];
    return value;
  }) ?? '';
