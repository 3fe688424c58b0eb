import { expect, test } from 'vitest';
import { ExplainedError, failureText, NotLoadedError } from './failureText';

/** An error like those of the programs, with a status and whether the message is the service's own. */
const answered = (status: number, message: string, isExplained = false) =>
  Object.assign(new Error(message), { status, isExplained });

test.each([
  ['a refusal', answered(400, 'Out of stock', true), 'Out of stock'],
  ['our own words', new ExplainedError('Choose a product first.'), 'Choose a product first.'],
  ['a gateway’s status', answered(502, 'Bad Gateway'), /^Something went wrong at Brimvale\./],
  ['what a gateway finds too large', answered(413, 'Request Entity Too Large'), /^This is too large/],
  ['a gateway that waits no longer', answered(504, 'Gateway Timeout'), /^Something went wrong/],
  ['a page in place of data', new SyntaxError(`Unexpected token '<'`), /^Something went wrong/],
  ['a fault of ours', new TypeError('Cannot read properties of null'), /^Something went wrong/],
  ['a cut line', new TypeError('Failed to fetch'), /^Brimvale cannot be reached\./],
  ['a cut line elsewhere', new TypeError('Load failed'), /^Brimvale cannot be reached\./],
  ['missing files', new NotLoadedError('retry', null), /^This could not be loaded\./],
  ['files of an older build', new NotLoadedError('update', null), /^Brimvale has been updated\./],
  ['nothing at all', undefined, /^Something went wrong/],
])('%s is told in words for people', (_, error, text) => {
  expect(failureText(error)).toMatch(text);
});

test('a page’s own words stand in for ours, never for the service’s', () => {
  expect(failureText(answered(502, 'Bad Gateway'), 'The call was not saved.')).toBe(
    'The call was not saved.',
  );
  expect(failureText(answered(400, 'Out of stock', true), 'The call was not saved.')).toBe('Out of stock');
});
