import { expect, test } from 'vitest';
import { newReport } from './newReport';

test('adds the first expense only if an amount is given, even 0', () => {
  const typed = { party_id: 9, report_date: '2026-12-22', amount: '', merchant: ' Star Kabab ', memo: ' ' };
  expect(newReport(typed)).toEqual({ party_id: 9, report_date: '2026-12-22' });
  const amounts = ['0', ' 12. ', '1460.5'].map((amount) => newReport({ ...typed, amount }).lines?.[0]);
  expect(amounts.map((line) => line?.amount)).toEqual(['0.0000', '12.0000', '1460.5000']);
  expect(amounts[0]).toMatchObject({ merchant: 'Star Kabab', expense_date: '2026-12-22' });
});
