import { expect, test } from 'vitest';
import { readCodes } from '../printed/readCodes';
import { encodeBarcode, encodeEan13, encodeUpcA } from './barcodes';

/** Renders the modules for a scanner: dark on light, with quiet zones. */
function picture(modules: string) {
  const row = [...`${'0'.repeat(12)}${modules}${'0'.repeat(12)}`].flatMap((module) => {
    const shade = module === '1' ? 0 : 255;
    return Array(3).fill([shade, shade, shade, 255]).flat();
  });
  const height = 60;
  return { width: row.length / 4, height, data: new Uint8Array(Array(height).fill(row).flat()) };
}

const ASCII = String.fromCharCode(...Array.from({ length: 95 }, (_, index) => index + 32));

test.each([
  ['code128', 'INV-000042', 'Code128 INV-000042'],
  ['code128', ASCII.slice(0, 48), `Code128 ${ASCII.slice(0, 48)}`],
  ['code128', ASCII.slice(48), `Code128 ${ASCII.slice(48)}`],
  ['code128', 'মধু HNY-500 মধু', 'Code128  HNY-500 '],
  ['code39', 'Inv_12-a*', 'Code39 INV12-A'],
  ['code39', '0123456789ABCDEFGHIJKLM', 'Code39 0123456789ABCDEFGHIJKLM'],
  ['code39', 'NOPQRSTUVWXYZ -.$/+%1', 'Code39 NOPQRSTUVWXYZ -.$/+%1'],
  ...Array.from({ length: 9 }, (_, first) => {
    const digits = `${first + 1}90123457890`;
    return ['ean13', digits, `EAN13 ${digits}`];
  }),
  ['upca', '0-36000-29145-2', 'EAN13 0036000291452'],
  ['upca', '036000291459', 'EAN13 0036000291452'],
])('a scanner reads a %s of "%s"', async (type, value, expected) => {
  const [read = ''] = await readCodes(picture(encodeBarcode(value, type)));
  // Without the check digit that EAN-13 adds.
  expect(type === 'ean13' ? read.slice(0, -1) : read).toBe(expected);
});

test.each([
  ['code128', '', 0],
  ['code128', 'মধু', 0],
  ['code128', '  ', 11 * 4 + 13],
  ['code39', '', 32],
  ['code39', 'a_b', 64],
  ['ean13', '12345678901', 0],
  ['ean13', '1234 5678 9012', 95],
  ['ean13', '12345678901234', 0],
  ['upca', '1234567890123', 0],
  ['unheard of', 'A', 11 * 3 + 13],
])('a %s of "%s" has %i modules', (type, value, count) => {
  expect(encodeBarcode(value, type)).toHaveLength(count);
});

test('EAN-13 keeps a wrong check digit, and UPC-A corrects it', () => {
  expect(encodeEan13('4006381333932')).not.toBe(encodeEan13('4006381333931'));
  expect(encodeUpcA('036000291459')).toBe(encodeUpcA('03600029145'));
});
