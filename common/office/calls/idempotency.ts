import { ApiError } from './ApiError';

/**
 * Keys for calls that must not count twice. The same key goes out again only when the last attempt with the same
 * body got no answer at all, so nobody knows whether it counted; an answered attempt is over, and the next one
 * is another.
 */
export function createIdempotentCall(makeKey: () => string = () => crypto.randomUUID()) {
  let unanswered: { body: string; key: string } | null = null;

  return async function call<Answer>(body: object, send: (key: string) => Promise<Answer>): Promise<Answer> {
    const text = JSON.stringify(body);
    const key = unanswered?.body === text ? unanswered.key : makeKey();
    unanswered = { body: text, key };
    try {
      const answer = await send(key);
      unanswered = null;
      return answer;
    } catch (error) {
      if (error instanceof ApiError) unanswered = null;
      throw error;
    }
  };
}
