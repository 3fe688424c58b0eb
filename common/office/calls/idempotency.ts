import { ApiError } from './ApiError';

/**
 * Keys for calls that must not count twice. A body keeps its key until the service itself has answered, whatever else
 * was sent meanwhile; a gateway's page is no answer.
 */
export function createIdempotentCall(makeKey: () => string = () => crypto.randomUUID()) {
  const unanswered = new Map<string, string>();

  return async function call<Answer>(body: object, send: (key: string) => Promise<Answer>): Promise<Answer> {
    const text = JSON.stringify(body);
    const key = unanswered.get(text) ?? makeKey();
    unanswered.set(text, key);
    try {
      const answer = await send(key);
      unanswered.delete(text);
      return answer;
    } catch (error) {
      if (error instanceof ApiError && error.isExplained) unanswered.delete(text);
      throw error;
    }
  };
}
