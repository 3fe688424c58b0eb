import { expect, test } from 'vitest';
import { openAdvances } from './openAdvances';

test('offers only open advances of the same employee', () => {
  const advance = {
    id: 1,
    party_id: 7,
    status: 'open',
    expense_report_id: null,
    amount: '5',
    issue_date: '',
  };
  const advances = [
    advance,
    { ...advance, id: 2, expense_report_id: 40 },
    { ...advance, id: 3, expense_report_id: 41 },
    { ...advance, id: 4, party_id: 8 },
    { ...advance, id: 5, status: 'void' },
  ];
  expect(openAdvances(advances, { id: 40, party_id: 7 }).map(({ id }) => id)).toEqual([1, 2]);
});
