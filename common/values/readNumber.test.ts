import { expect, test } from 'vitest';
import { type NumberRule, readNumber } from './readNumber';

test.each<[typed: string, digits: string | null, NumberRule?]>([
  ['25,000', '25000'],
  ['1,00,000.50', '100000.50'],
  ['25 000', '25000'],
  ['৳ ৫০০/-', '500'],
  ['৫০০ টাকা', '500'],
  ['١٬٢٥٠٫٥', '1250.5'],
  ['Tk. 1,234.5', '1234.5'],
  ['900 BDT', '900'],
  ['007', '7'],
  // A scanned code.
  ['8941100290224', null],
  // Unfinished, such as before typing 12.5.
  ['12.', '12.'],
  ['', ''],
  // Not a number, or ambiguous.
  ...[
    '1e3',
    '1.250,50',
    '12,50',
    '0,500',
    '1 234,567',
    '12.3.4',
    '(500)',
    '500 x 2',
    '1 1/2',
    'Tk',
    '.',
    '.5',
  ].map((typed): [string, null] => [typed, null]),
  ['1.23456', null],
  ['1.50000', '1.5000'],
  ['10.5', null, { decimals: 0 }],
  ['10.0', '10', { decimals: 0 }],
  ['-5', null],
  ['−5', '-5', { min: -10 }],
  ['101', null, { max: 100 }],
  ['100', '100', { max: 100 }],
  ['15%', null],
  ['12.5 %', '12.5', { isPercent: true }],
])('reads the typed number %s as %s', (typed, digits, rule) => {
  expect(readNumber(typed, rule).digits ?? null).toBe(digits);
});
