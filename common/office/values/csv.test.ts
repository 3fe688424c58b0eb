import { expect, test } from 'vitest';
import { toCsv } from './csv';

test.each([
  ['text, numbers and empty values', ['Honey', 12.5, -3, null, undefined], 'Honey,12.5,-3,,'],
  [
    'special characters in quotes',
    ['a,b', 'say "hi"', 'two\nlines', 'a;b\tc'],
    '"a,b","say ""hi""","two\nlines",a;b\tc',
  ],
  ['possible formulas as text', ['=1+1', '+880', '@x', '-x', '-1-2'], "'=1+1,'+880,'@x,'-x,'-1-2"],
  ['negative numbers unchanged', ['-12.50', '-', '-.5'], '-12.50,-,-.5'],
  ['a formula that needs quotes', ['=A1,"B"'], '"\'=A1,""B"""'],
])('writes %s', (_, cells, line) => {
  expect(toCsv([cells])).toBe(`${line}\r\n`);
});

test('every row ends with a line break', () => {
  expect(toCsv([['a'], ['b', 'c']])).toBe('a\r\nb,c\r\n');
  expect(toCsv([])).toBe('\r\n');
});
