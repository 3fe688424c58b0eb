import { expect, test } from 'vitest';
import { Store } from '../../core/store';
import { members } from '../../people';
import { changeBucket, reorderBuckets, transferContacts } from './salesBuckets';
import { findRows, salesBoard } from './salesRows';

const company = new Store().company(1);
const [owner] = company.get(members);
if (!owner) throw new Error('The sample company has no staff');
const count = (code: string) => salesBoard(company).get(code)?.length ?? 0;

test.each(['re_orders', 'ordered', 'Data_queue-1'])('the count of %s matches its list', (code) => {
  expect(count(code)).toBeGreaterThan(0);
  expect(findRows(company, owner, code, {})).toHaveLength(count(code));
});

test('contacts move only into allowed buckets, and stay in a bucket whose code changes', () => {
  const [first] = findRows(company, owner, 'my_call_list', {});
  const id = first?.id ?? 0;
  expect(() => transferContacts(company, [id], 'my_call_list', 'eid_offer')).toThrow('cannot be transferred');
  const before = [count('my_call_list'), count('Data_queue-2')];
  transferContacts(company, [id], 'my_call_list', 'Data_queue-2');
  expect([count('my_call_list') + 1, count('Data_queue-2') - 1]).toEqual(before);

  const offered = count('eid_offer');
  changeBucket(company, 'upselling', 'eid_offer', { code: 'eid_2027' });
  expect([count('eid_offer'), count('eid_2027')]).toEqual([0, offered]);
  expect(() => changeBucket(company, 'upselling', 'ordered', { code: 'orders' })).toThrow('built in');
});

test('reordering keeps the position of buckets that are not in the request', () => {
  const codes = reorderBuckets(company, 'tellysales', ['callback_later', 'incomplete_cancelled']);
  expect(codes.map(({ code }) => code)).toEqual(['callback_later', 'raw_data', 'incomplete_cancelled']);
});
