import { expect, test } from 'vitest';
import {
  lineNumbers,
  parseCountRows,
  parseDelimitedRows,
  parseOpeningStockRows,
  parseTransferRows,
} from './pastedRows';

test.each([
  [
    'rows below headings in upper or lower case',
    'SKU,qty\nsku\thow many\nH1,2\nsku,3',
    [
      ['H1', '2'],
      ['sku', '3'],
    ],
  ],
  [
    'lines that contain only commas, but no blank lines',
    'H1,2\r\n   \r\n,,\n',
    [
      ['H1', '2'],
      ['', '', ''],
    ],
  ],
  ['comma-separated cells, with quotes as part of the text', ' H1 ,2, "a,b"', [['H1', '2', '"a', 'b"']]],
  ['tab-separated cells with thousands separators', 'H1\t1,200\t1,250.00', [['H1', '1,200', '1,250.00']]],
  ['no rows from blank text', ' \n', []],
  ['no rows from headings alone', 'sku,qty', []],
])('reads %s', (_, text, rows) => {
  expect(parseDelimitedRows(text)).toEqual(rows);
});

test('names the cells of counts, transfers and opening stock as in the request', () => {
  expect(parseCountRows('H1,5\nH2,6,L1\nH3,7,,2026-01-31\nH4\t1,200\nH5,12x')).toEqual([
    { sku: 'H1', counted_qty: '5' },
    { sku: 'H2', counted_qty: '6', lot_no: 'L1' },
    { sku: 'H3', counted_qty: '7', expiry_date: '2026-01-31' },
    { sku: 'H4', counted_qty: '1200' },
    { sku: 'H5', counted_qty: '12x' },
  ]);
  expect(parseTransferRows('H1\nমধু-২,৩,ignored\nH3,1,000\nH4\t4\t150')).toEqual([
    { sku: 'H1', qty: '' },
    { sku: 'মধু-২', qty: '3' },
    { sku: 'H3', qty: '1,000' },
    { sku: 'H4', qty: '4' },
  ]);
  expect(parseOpeningStockRows('H1,5\nH2,6,99.50,150\nH3,10,1,250.00\nH4\t1,400\t৳ 99.50\t150')).toEqual([
    { sku: 'H1', qty: '5', unit_cost: '0' },
    { sku: 'H2', qty: '6', unit_cost: '99.50' },
    { sku: 'H3', qty: '10', unit_cost: '1,250.00' },
    { sku: 'H4', qty: '1400', unit_cost: '99.50' },
  ]);
});

test('line numbers include headings and blank lines', () => {
  expect(lineNumbers('sku,qty\nH1,2\n\n  \nH2,3')).toEqual([2, 5]);
});
