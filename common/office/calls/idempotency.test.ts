import { expect, test } from 'vitest';
import { ApiError } from './ApiError';
import { createIdempotentCall } from './idempotency';

test('a key goes out again only after an attempt without an answer', async () => {
  let made = 0;
  const call = createIdempotentCall(() => `key-${++made}`);
  const keys: string[] = [];
  const send = (outcome?: Error) => async (key: string) => {
    keys.push(key);
    if (outcome) throw outcome;
  };
  const cut = new TypeError('Failed to fetch');

  await expect(call({ amount: 5 }, send(cut))).rejects.toThrow();
  await expect(call({ amount: 5 }, send(cut))).rejects.toThrow();
  await call({ amount: 5 }, send());
  await call({ amount: 5 }, send());
  await expect(call({ amount: 5 }, send(cut))).rejects.toThrow();
  await expect(call({ amount: 6 }, send(new ApiError(400, { detail: 'no' }, '')))).rejects.toThrow();
  await call({ amount: 6 }, send());
  expect(keys).toEqual(['key-1', 'key-1', 'key-1', 'key-2', 'key-3', 'key-4', 'key-5']);
});
