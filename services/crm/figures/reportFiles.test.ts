import readWorkbook from 'read-excel-file/node';
import { expect, test } from 'vitest';
import { reportFile } from './reportFiles';

const rows = [
  { item: 'লিচু ফুলের মধু', phone: '01711000012', orders: 12, revenue: '15820.50' },
  { item: 'Honey', phone: '01635046103', orders: 3, revenue: '900.00' },
];
const fileOf = (format: 'csv' | 'xlsx' | 'pdf') => reportFile('Sales', `sales.${format}`, rows, format);

test('an XLSX report has figures as numbers, and phone numbers with their leading zero', async () => {
  const file = await fileOf('xlsx');
  const [sheet] = await readWorkbook(Buffer.from(await file.arrayBuffer()));
  expect(sheet?.data).toEqual([
    ['item', 'phone', 'orders', 'revenue'],
    ['লিচু ফুলের মধু', '01711000012', 12, 15820.5],
    ['Honey', '01635046103', 3, 900],
  ]);
});

test('a PDF report has aligned columns, and Bengali text in Latin letters', async () => {
  const text = await (await fileOf('pdf')).text();
  expect(text).toContain('(lichu phuler modhu  01711000012      12  15820.50)');
  expect(text).toContain('(Honey               01635046103       3    900.00)');
});
