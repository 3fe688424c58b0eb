import { expect, test } from 'vitest';
import { ExplainedError, failureText, NotLoadedError } from './failureText';

/** An error like those of the programs, with a status and whether the message is the service's own. */
const answered = (status: number, message: string, isExplained = false) =>
  Object.assign(new Error(message), { status, isExplained });

test.each([
  ['an explained error', answered(400, 'Out of stock', true), 'Out of stock'],
  ['our own message', new ExplainedError('Choose a product first.'), 'Choose a product first.'],
  ['a gateway error', answered(502, 'Bad Gateway'), /^Something went wrong at Brimvale\./],
  ['a request that is too large', answered(413, 'Request Entity Too Large'), /^This is too large/],
  ['a gateway timeout', answered(504, 'Gateway Timeout'), /^Something went wrong/],
  ['an HTML page instead of JSON', new SyntaxError(`Unexpected token '<'`), /^Something went wrong/],
  ['a bug in our code', new TypeError('Cannot read properties of null'), /^Something went wrong/],
  ['a network error', new TypeError('Failed to fetch'), /^Brimvale cannot be reached\./],
  ['a network error in another browser', new TypeError('Load failed'), /^Brimvale cannot be reached\./],
  ['missing files', new NotLoadedError('retry', null), /^This could not be loaded\./],
  ['files of an older build', new NotLoadedError('update', null), /^Brimvale has been updated\./],
  ['an undefined error', undefined, /^Something went wrong/],
])('shows a readable message for %s', (_, error, text) => {
  expect(failureText(error)).toMatch(text);
});

test('a page’s own message replaces the general one, but never the service’s', () => {
  expect(failureText(answered(502, 'Bad Gateway'), 'The call was not saved.')).toBe(
    'The call was not saved.',
  );
  expect(failureText(answered(400, 'Out of stock', true), 'The call was not saved.')).toBe('Out of stock');
});
