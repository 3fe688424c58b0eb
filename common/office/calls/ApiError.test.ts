import { expect, test } from 'vitest';
import { ApiError } from './ApiError';

const DEFAULT = 'Bad Request';

test.each([
  ['its own message', { error: { message: 'No stock.', code: 'no_stock' } }, 'No stock.'],
  ['a detail', { detail: 'The period is closed.' }, 'The period is closed.'],
  [
    'several invalid fields',
    { name: ['Taken.'], timezone: ['Unknown.', 'Too long.'] },
    'name: Taken. · timezone: Unknown. Too long.',
  ],
  ['an error in the second line', { lines: [{}, { amount: ['Missing.'] }] }, 'lines: 2: amount: Missing.'],
  ['a nested detail', { detail: { vat: ['Not registered.'] } }, 'vat: Not registered.'],
  ['only a list', ['Not allowed here.'], 'Not allowed here.'],
  ['only numbers', { retry_after: 30 }, DEFAULT],
  ['no content', null, DEFAULT],
])('reads the message of an error response with %s', (_, body, text) => {
  const error = new ApiError(400, body, DEFAULT);
  expect(error.message).toBe(text);
  expect(error.isExplained).toBe(text !== DEFAULT);
});

test('does not use the message of a 500 response as an explanation', () => {
  expect(new ApiError(500, { detail: 'Internal Server Error' }, DEFAULT).isExplained).toBe(false);
});
