import { expect, test } from 'vitest';
import { ApiError } from './ApiError';

const DEFAULT = 'Bad Request';

test.each([
  ['its own words', { error: { message: 'No stock.', code: 'no_stock' } }, 'No stock.'],
  ['a detail', { detail: 'The period is closed.' }, 'The period is closed.'],
  [
    'all wrong fields',
    { name: ['Taken.'], timezone: ['Unknown.', 'Too long.'] },
    'name: Taken. · timezone: Unknown. Too long.',
  ],
  ['a field of the second line', { lines: [{}, { amount: ['Missing.'] }] }, 'lines: 2: amount: Missing.'],
  ['a detail with parts', { detail: { vat: ['Not registered.'] } }, 'vat: Not registered.'],
  ['a list alone', ['Not allowed here.'], 'Not allowed here.'],
  ['numbers alone', { retry_after: 30 }, DEFAULT],
  ['no content', null, DEFAULT],
])('a refusal with %s', (_, body, text) => {
  const error = new ApiError(400, body, DEFAULT);
  expect(error.message).toBe(text);
  expect(error.isExplained).toBe(text !== DEFAULT);
});

test("a crashed server's own words explain nothing", () => {
  expect(new ApiError(500, { detail: 'Internal Server Error' }, DEFAULT).isExplained).toBe(false);
});
