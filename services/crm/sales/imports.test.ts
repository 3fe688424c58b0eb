import { expect, test } from 'vitest';
import { Store } from '../../core/store';
import type { Member } from '../../people';
import { orders } from '../orders/orders';
import { dayFromNow, dayText, today } from '../times';
import { findHeaderRow, mapColumns } from './importFields';
import { analyzeImport, createImport, type DuplicateAction, executeImport, validateImport } from './imports';
import { salesBoard } from './salesRows';

const user = { user_id: 1 } as Member;
const day = dayFromNow(-20);
const newCompany = () => new Store().company(1);

test('columns are known by their headings in both languages, else by their values', () => {
  const cases: [header: string, sample: string, field: string | null, status: string][] = [
    ['Mobile_No', '01711-000001', 'phone', 'auto_matched'],
    ['ক্রেতার নাম', 'রহিম', 'full_name', 'auto_matched'],
    ['ঠিকানা / Addr.', 'ঢাকা', 'address', 'review_required'],
    ['SL', '1', '__ignore__', 'ignored'],
    ['Bought on', '21/12/2026', null, 'not_mapped'],
  ];
  const columns = cases.map(([header, sample]) => ({ header, samples: [sample] }));
  const mapping = mapColumns(columns, 'smart', new Map());
  expect(mapping.map((one) => [one.source_header, one.target_field, one.status])).toEqual(
    cases.map(([header, , field, status]) => [header, field, status]),
  );
  expect(mapping[4]?.candidates[0]?.target_field).toBe('placed_at');
  expect(
    findHeaderRow([['Sales of December'], [''], ['Phone', 'Name', 'Price'], ['01711000001', 'A', '5']]),
  ).toBe(3);
});

async function upload(company: Store, lines: string[]) {
  const text = ['phone,name,sku,qty,price,date', ...lines].join('\n');
  const file = new File([text], 'sales.csv');
  const job = await createImport(company, user, { file, target_bucket: 'my_call_list', mode: 'smart' });
  return validateImport(company, analyzeImport(company, job));
}

test('what spreadsheets and people do to phones, prices and dates is read through', async () => {
  const { rows } = await upload(newCompany(), [
    `1555000001,A,HNY-COM,২,"৳ ১,১৮০.৫০",${day.split('-').reverse().join('/')}`,
    '+880 1555-000002,B,HNY-COM,,,2025/1/5',
    '01555000003,C,HNY-COM,1,900,31-02-2025',
    '01555000004,D,NEW-1,1,,',
    '01555000005,E,NEW-1,1,90,',
  ]);
  expect(
    rows.map(({ normalized_data: { phone, qty, unit_price, placed_at } }) => [
      phone,
      qty,
      unit_price,
      placed_at,
    ]),
  ).toEqual([
    ['01555000001', 2, '1180.50', day],
    ['01555000002', 1, '950.00', today()],
    ['01555000003', 1, '900.00', ''],
    ['01555000004', 1, '', today()],
    ['01555000005', 1, '90.00', today()],
  ]);
  // The books of January 2025 are closed.
  expect(rows.map(({ status, isHopeless }) => [status, isHopeless])).toEqual([
    ['valid', false],
    ['warning', false],
    ['error', false],
    ['error', true],
    ['warning', false],
  ]);
});

test('an import fills the bucket; a second one of the same file changes or adds only what it is told to', async () => {
  const company = newCompany();
  const lines = [`01555000001,A,HNY-COM,1,900,${day}`, '01555000002,B,HNY-COM,1,900,soon'];
  const run = async (scope: 'valid' | 'all', actions: Record<string, DuplicateAction>) => {
    const { outcomes } = await executeImport(company, user, await upload(company, lines), scope, actions);
    return [outcomes.created, outcomes.updated, outcomes.skipped];
  };
  const before = company.get(orders).all.length;
  expect(await run('valid', {})).toEqual([1, 0, 0]);
  expect(await run('all', {})).toEqual([1, 0, 1]);
  lines[0] = `01555000001,A,HNY-COM,3,900,${day}`;
  expect(await run('valid', { '2': 'update' })).toEqual([0, 1, 0]);

  const [first, second, ...more] = company.get(orders).all.slice(before);
  expect(more).toEqual([]);
  expect([first?.items[0]?.qty, dayText(first?.placed_at ?? 0)]).toEqual([3, day]);
  const listed = salesBoard(company)
    .get('my_call_list')
    ?.map(({ order }) => order);
  expect(listed).toEqual(expect.arrayContaining([first, second]));
});
