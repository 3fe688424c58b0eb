/**
 * Encodes barcodes as strings of equally wide modules: "1" is a bar, "0" a space. An empty string means that the
 * value can't be encoded. The layout has to provide the quiet zones at both ends.
 */

/** Alternating widths of bars and spaces, by symbol value. */
const CODE128_WIDTHS = `
  212222 222122 222221 121223 121322 131222 122213 122312 132212 221213 221312 231212
  112232 122132 122231 113222 123122 123221 223211 221132 221231 213212 223112 312131
  311222 321122 321221 312212 322112 322211 212123 212321 232121 111323 131123 131321
  112313 132113 132311 211313 231113 231311 112133 112331 132131 113123 113321 133121
  313121 211331 231131 213113 213311 213131 311123 311321 331121 312113 312311 332111
  314111 221411 431111 111224 111422 121124 121421 141122 141221 112214 112412 122114
  122411 142112 142211 241211 221114 413111 241112 134111 111242 121142 121241 114212
  124112 124211 411212 421112 421211 212141 214121 412121 111143 111341 131141 114113
  114311 411113 411311 113141 114131 311141 411131 211412 211214 211232 2331112
`;
const CODE128_PATTERNS = CODE128_WIDTHS.trim()
  .split(/\s+/)
  .map((widths) => [...widths].map((width, index) => (index % 2 ? '0' : '1').repeat(Number(width))).join(''));
const CODE128_START_B = 104;
const CODE128_STOP = 106;

/** Code 128 with set B, which has the printable ASCII characters. All others are removed. */
export function encodeCode128B(text: string): string {
  const values = [...text.replace(/[^ -~]/g, '')].map((character) => character.charCodeAt(0) - 32);
  if (values.length === 0) return '';
  const sum = values.reduce((total, value, index) => total + value * (index + 1), CODE128_START_B);
  return [CODE128_START_B, ...values, sum % 103, CODE128_STOP]
    .map((value) => CODE128_PATTERNS[value])
    .join('');
}

/** Narrow and wide elements, alternating between bars and spaces. */
const CODE39_PATTERNS: Readonly<Record<string, string>> = {
  '0': 'nnnwwnwnn',
  '1': 'wnnwnnnnw',
  '2': 'nnwwnnnnw',
  '3': 'wnwwnnnnn',
  '4': 'nnnwwnnnw',
  '5': 'wnnwwnnnn',
  '6': 'nnwwwnnnn',
  '7': 'nnnwnnwnw',
  '8': 'wnnwnnwnn',
  '9': 'nnwwnnwnn',
  A: 'wnnnnwnnw',
  B: 'nnwnnwnnw',
  C: 'wnwnnwnnn',
  D: 'nnnnwwnnw',
  E: 'wnnnwwnnn',
  F: 'nnwnwwnnn',
  G: 'nnnnnwwnw',
  H: 'wnnnnwwnn',
  I: 'nnwnnwwnn',
  J: 'nnnnwwwnn',
  K: 'wnnnnnnww',
  L: 'nnwnnnnww',
  M: 'wnwnnnnwn',
  N: 'nnnnwnnww',
  O: 'wnnnwnnwn',
  P: 'nnwnwnnwn',
  Q: 'nnnnnnwww',
  R: 'wnnnnnwwn',
  S: 'nnwnnnwwn',
  T: 'nnnnwnwwn',
  U: 'wwnnnnnnw',
  V: 'nwwnnnnnw',
  W: 'wwwnnnnnn',
  X: 'nwnnwnnnw',
  Y: 'wwnnwnnnn',
  Z: 'nwwnwnnnn',
  '-': 'nwnnnnwnw',
  '.': 'wwnnnnwnn',
  ' ': 'nwwnnnwnn',
  $: 'nwnwnwnnn',
  '/': 'nwnwnnnwn',
  '+': 'nwnnnwnwn',
  '%': 'nnnwnwnwn',
  '*': 'nwnnwnwnn',
};
const CODE39_WIDE_MODULES = 3;

export function encodeCode39(text: string): string {
  const characters = text.toUpperCase().replace(/[^0-9A-Z .$/+%-]/g, '');
  return [...`*${characters}*`].map((character) => `${code39Modules(character)}0`).join('');
}

const code39Modules = (character: string) =>
  [...(CODE39_PATTERNS[character] ?? '')]
    .map((width, index) => (index % 2 ? '0' : '1').repeat(width === 'w' ? CODE39_WIDE_MODULES : 1))
    .join('');

const EAN_L_CODES = [
  '0001101',
  '0011001',
  '0010011',
  '0111101',
  '0100011',
  '0110001',
  '0101111',
  '0111011',
  '0110111',
  '0001011',
];
/** The L codes with bars and spaces swapped. */
const EAN_R_CODES = EAN_L_CODES.map((code) =>
  [...code].map((module) => (module === '1' ? '0' : '1')).join(''),
);
const EAN_G_CODES = EAN_R_CODES.map((code) => [...code].reverse().join(''));
/** The first digit isn't encoded itself: it determines the set for each of the next six. */
const EAN_PARITY_BY_FIRST_DIGIT = [
  'LLLLLL',
  'LLGLGG',
  'LLGGLG',
  'LLGGGL',
  'LGLLGG',
  'LGGLLG',
  'LGGGLL',
  'LGLGLG',
  'LGLGGL',
  'LGGLGL',
];

const digitsOf = (text: string) => text.replace(/\D/g, '');

/** The check digit for the first twelve digits. */
export function ean13CheckDigit(digits: string): number {
  const sum = [...digits.slice(0, 12)].reduce(
    (total, digit, index) => total + Number(digit) * (index % 2 ? 3 : 1),
    0,
  );
  return (10 - (sum % 10)) % 10;
}

/** A thirteenth digit is encoded as given; if it is missing, the check digit is calculated. */
export function encodeEan13(text: string): string {
  const typed = digitsOf(text);
  const digits = typed.length === 12 ? typed + ean13CheckDigit(typed) : typed;
  if (digits.length !== 13) return '';
  const [first = 0, ...others] = [...digits].map(Number);
  const parity = EAN_PARITY_BY_FIRST_DIGIT[first] ?? '';
  const left = others
    .slice(0, 6)
    .map((digit, index) => (parity[index] === 'L' ? EAN_L_CODES : EAN_G_CODES)[digit]);
  const right = others.slice(6).map((digit) => EAN_R_CODES[digit]);
  return ['101', ...left, '01010', ...right, '101'].join('');
}

/** The check digit is always recalculated. */
export function encodeUpcA(text: string): string {
  const digits = digitsOf(text);
  return digits.length === 11 || digits.length === 12 ? encodeEan13(`0${digits.slice(0, 11)}`) : '';
}

const ENCODERS: Readonly<Record<string, (text: string) => string>> = {
  code39: encodeCode39,
  ean13: encodeEan13,
  upca: encodeUpcA,
};

export const encodeBarcode = (text: string, type = 'code128') => (ENCODERS[type] ?? encodeCode128B)(text);
