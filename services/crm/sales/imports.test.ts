import { expect, test } from 'vitest';
import writeWorkbook from 'write-excel-file/node';
import { dayOf, today } from '../../../common/values/days';
import { dayFromNow } from '../../core/days';
import { Store } from '../../core/store';
import type { Member } from '../../people';
import { scheduleFollowUp } from '../inbox/followUps';
import { orders } from '../orders/orders';
import { importContacts, mergeContacts } from './contactChanges';
import { findContacts } from './contactSearch';
import { type Contact, contacts } from './contacts';
import { csvRows, readPeople } from './csv';
import { findHeaderRow, mapColumns } from './importFields';
import type { DuplicateAction } from './importOrders';
import { analyzeImport, createImport, executeImport, validateImport } from './imports';
import { readDay, readPrice } from './importValues';
import { readLeads } from './leads';
import { placements } from './salesBuckets';
import { salesBoard } from './salesRows';

const user = { user_id: 1 } as Member;
const day = dayFromNow(-20);
const newCompany = () => new Store().company(1);

test('columns are recognized by their headings in both languages, or by their values', () => {
  const cases: [header: string, sample: string, field: string | null, status: string][] = [
    ['Mobile_No', '01711-000001', 'phone', 'auto_matched'],
    ['ক্রেতার নাম', 'রহিম', 'full_name', 'auto_matched'],
    ['ঠিকানা / Addr.', 'ঢাকা', 'address', 'review_required'],
    ['SL', '1', '__ignore__', 'ignored'],
    ['পিস', '২', 'qty', 'auto_matched'],
    ['ডেলিভারি চার্জ', '80', null, 'not_mapped'],
    ['Bought on', '21/12/2026', null, 'not_mapped'],
  ];
  const columns = cases.map(([header, sample]) => ({ header, samples: [sample] }));
  const mapping = mapColumns(columns, 'smart', new Map());
  expect(mapping.map((one) => [one.source_header, one.target_field, one.status])).toEqual(
    cases.map(([header, , field, status]) => [header, field, status]),
  );
  expect(mapping.at(-1)?.candidates[0]?.target_field).toBe('placed_at');
  expect(
    findHeaderRow([['Sales of December'], [''], ['Phone', 'Name', 'Price'], ['01711000001', 'A', '5']]),
  ).toBe(3);
});

test.each([
  [',', 'Md. "Babu" Islam,House 5" pipe road,', ['Md. "Babu" Islam', 'House 5" pipe road', '']],
  [',', '"Babu, ""the baker""","Road 4\nDhaka",,', ['Babu, "the baker"', 'Road 4\nDhaka', '', '']],
  [';', 'Babu;Road 4, Dhaka;\r', ['Babu', 'Road 4, Dhaka', '']],
  ['\t', 'Babu\t\tRoad 4; Dhaka', ['Babu', '', 'Road 4; Dhaka']],
])('splits cells separated by "%s": %s', (sign, line, cells) => {
  expect(csvRows(`name${sign}address${sign}note\n${line}\nnext`)[1]).toEqual(cells);
});

async function upload(company: Store, lines: string[]) {
  const text = ['phone,name,sku,qty,price,date,address,area,district', ...lines].join('\n');
  const file = new File([text], 'sales.csv');
  const job = await createImport(company, user, { file, target_bucket: 'my_call_list', mode: 'smart' });
  return validateImport(company, analyzeImport(company, job));
}

test('reads phone numbers, prices and dates in the formats of spreadsheets and people', async () => {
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
  expect(rows.map(({ status, isUnusable }) => [status, isUnusable])).toEqual([
    ['valid', false],
    ['warning', false],
    ['error', false],
    ['error', true],
    ['warning', false],
  ]);
});

test.each([
  ['5-Jan-26', '2026-01-05'],
  ['৫ January, ২০২৬', '2026-01-05'],
  ['05.01.2026 14:30', '2026-01-05'],
  ['31-Feb-2026', null],
  ['5 moon 2026', null],
])('the date "%s" is %s', (text, day) => {
  expect(readDay(text)).toBe(day);
});

test.each([
  ['৯০০ টাকা', '', 1, 900, ''],
  ['', '১,৮০০/-', 2, 900, ''],
  ['550', '630', 1, 550, 'The total 630 is not 1 × 550; it becomes 550'],
  ['', '1000', 3, 333.33, 'The total 1000 is not 3 × 333.33; it becomes 999.99'],
  ['call me', 'Tk 500', 1, 500, 'The price "call me" cannot be read'],
  ['', '', 1, undefined, ''],
  ['', '900+80', 1, 'unread', 'The total "900+80" cannot be read'],
  ['-5', '', 1, 'unread', 'The price "-5" cannot be read'],
  ['9,5', '', 1, 'unread', 'The price "9,5" cannot be read'],
  ['333.3333333333333', '1000', 3, 333.3333333333333, ''],
])('a price of "%s" and a total of "%s" for %i pieces', (asked, total, qty, price, note) => {
  const found = readPrice(asked, total, qty);
  expect([found.isUnreadable ? 'unread' : found.price, found.notes.join()]).toEqual([price, note]);
});

test('a row with an unreadable price doesn’t get the price of the catalogue', async () => {
  const company = newCompany();
  const job = await upload(company, [`01555000001,A,HNY-COM,1,soon,${day}`]);
  const { outcomes } = await executeImport(company, user, job, 'all', {});
  expect([outcomes.created, job.rows[0]?.normalized_data.unit_price]).toEqual([0, '']);
});

test('importing the same file again updates or adds only the chosen rows', async () => {
  const company = newCompany();
  // The file names the product, but no variant.
  const lines = [`01555000001,A,গাওয়া ঘি,1,900,${day},Road 4,Savar,Dhaka`, '01555000002,B,গাওয়া ঘি,1,900,soon'];
  const run = async (scope: 'valid' | 'all', actions: Record<string, DuplicateAction>) => {
    const { outcomes } = await executeImport(company, user, await upload(company, lines), scope, actions);
    return [outcomes.created, outcomes.updated, outcomes.skipped];
  };
  const before = company.get(orders).all.length;
  expect(await run('valid', {})).toEqual([1, 0, 0]);
  expect(await run('all', {})).toEqual([1, 0, 1]);
  lines[0] = `01555000001,A,গাওয়া ঘি,3,900,${day},Road 9,Beanibazar,Sylhet`;
  expect(await run('valid', { '2': 'update' })).toEqual([0, 1, 0]);

  const [first, second, ...more] = company.get(orders).all.slice(before);
  expect(more).toEqual([]);
  expect([first?.items[0]?.qty, dayOf(first?.placed_at ?? 0)]).toEqual([3, day]);
  expect(first?.receiver).toMatchObject({ address: 'Road 9, Beanibazar', place: { district: 'Sylhet' } });
  const listed = salesBoard(company)
    .get('my_call_list')
    ?.map(({ order }) => order);
  expect(listed).toEqual(expect.arrayContaining([first, second]));
});

test('reads leads from XLSX and UTF-16 files, and contacts from a list with empty lines', async () => {
  const table = [['Eid fair'], ['মোবাইল নম্বর', 'নাম'], [1555000001, 'রহিম'], [], ['০১৫৫৫০০০০০২', 'করিম']];
  const bytes = await writeWorkbook(table).toBuffer();
  const leads = await readLeads(new File([new Uint8Array(bytes)], 'fair.xlsx'));
  expect(leads.map(({ full_name, primary_phone }) => [full_name, primary_phone])).toEqual([
    ['রহিম', '01555000001'],
    ['করিম', '01555000002'],
  ]);

  const unicode = Buffer.from('\uFEFFphone\tname\n01555000003\tরহিম', 'utf16le');
  const [saved] = await readLeads(new File([new Uint8Array(unicode)], 'fair.csv'));
  expect(saved).toMatchObject({ full_name: 'রহিম', primary_phone: '01555000003' });

  const company = newCompany();
  const lines = ['Full_name, primary_phone,Customer_Type', 'A,০১৫৫৫০০০০০১,VIP', '', 'B,1555000001,', 'C,12,'];
  const { created_count, errors } = importContacts(company, lines.join('\n'));
  expect([created_count, errors.map(({ row }) => row)]).toEqual([1, [4, 5]]);
  expect(company.get(contacts).byPhone('+880 1555-000001')).toMatchObject({ customer_type: 'vip' });
});

test('reads recipients from a pasted list in the formats of different spreadsheets', () => {
  const read = (...lines: string[]) => readPeople('phone,name', lines.join('\n'));
  const babul = { phone: '01711999001', name: 'Khan, Babul' };
  expect(read('phone,name', '01711999001,"Khan, Babul"')).toEqual([babul]);
  expect(read('Phone;Name', '1711999001;Khan, Babul', '')).toEqual([babul]);
  expect(() => read('phone,name', 'abc,Rina')).toThrow('Rina');
});

test('a merged contact is found by both phone numbers, and keeps the scheduled calls', () => {
  const company = newCompany();
  const book = company.get(contacts);
  const [first, second, third] = ['01555000001', '01555000002', '01555000003'].map((primary_phone) =>
    book.create({ full_name: 'Padma Traders', primary_phone }),
  ) as [Contact, Contact, Contact];
  const call = scheduleFollowUp(company, {
    contact_id: third.id,
    due_at: 0,
    reason: 'hold',
    assignee_user: 1,
  });
  company.get(placements).set(third.id, 'my_call_list');
  mergeContacts(company, second, third);
  mergeContacts(company, first, second);
  expect(call.contact_id).toBe(first.id);
  expect(company.get(placements).get(first.id)).toBe('my_call_list');
  expect(book.byPhone('01555000003')).toBe(first);
  expect(book.survivor(third.id)).toBe(first);
  expect(findContacts(company, { q: '01555000003' })).toEqual([first]);
  expect(() => book.create({ full_name: 'New', primary_phone: '01555000002' })).toThrow('exists already');
  // As from a page that still shows the merged contact.
  expect(() => mergeContacts(company, second, first)).toThrow('merged before');
});
