import { expect, test } from 'vitest';
import { findScannedCode, type Keystroke } from './findScannedCode';

/** One keystroke for each character, `pause` milliseconds apart. */
const typed = (text: string, pause: number, start: Keystroke = { text: '', at: 0 }): Keystroke[] =>
  [...text].map((_, index) => ({
    text: start.text + text.slice(0, index + 1),
    at: start.at + 1000 + index * pause,
  }));

const twelve = typed('12', 140);
const after = (keystrokes: Keystroke[], pause: number) => (keystrokes.at(-1)?.at ?? 0) + pause;

test.each([
  ['a typed count', twelve, 140, null],
  ['a quickly typed count', typed('120', 40), 45, null],
  ['a scanned barcode', typed('8941100290224', 8), 8, { code: '8941100290224', before: '' }],
  ['a scanned SKU', typed('HNY-COM', 8), 8, { code: 'HNY-COM', before: '' }],
  [
    'a barcode scanned after a typed count',
    [...twelve, ...typed('8941100290224', 8, twelve.at(-1))],
    8,
    { code: '8941100290224', before: '12' },
  ],
  [
    'a scanned barcode that replaces a typed count',
    [...typed('8', 140), ...typed('8941100290224', 8, { text: '', at: 2000 })],
    8,
    { code: '8941100290224', before: '' },
  ],
  [
    'a SKU scanned slowly after a typed count',
    [...twelve, ...typed('HNY-COM', 90, twelve.at(-1))],
    90,
    { code: 'HNY-COM', before: '12' },
  ],
  [
    'a scanned SKU with a delayed character',
    [...twelve, ...typed('H', 8, twelve.at(-1)), ...typed('NY-COM', 8, { text: '12H', at: 2000 })],
    8,
    { code: 'HNY-COM', before: '12' },
  ],
  ['a typed count with a thousands separator', typed('1,000', 140), 140, null],
  ['a barcode from a slow scanner', typed('8941100290224', 90), 90, { code: '8941100290224', before: '' }],
  ['no input', [], 0, null],
])('tells scanned codes from typed counts: %s', (_, keystrokes, pause, found) => {
  expect(findScannedCode(keystrokes, after(keystrokes, pause))).toEqual(found);
});
