import { expect, test } from 'vitest';
import { type EntryView, paramsOf, quickRangeDates, savedView } from './listFilter';

const VIEW: EntryView = {
  quick: 'month',
  date_from: '',
  date_to: '',
  category_id: 0,
  amount_min: '',
  amount_max: '',
  ordering: '',
  page_size: 50,
};

test.each([
  ['today', 'en', '2026-03-04'],
  ['week', 'en', '2026-03-01'],
  ['week', 'fr', '2026-03-02'],
  ['week', 'ar', '2026-02-28'],
  ['month', 'en', '2026-03-01'],
])('the range "%s" in language "%s" starts on %s', (quick, language, date_from) => {
  const wednesday = '2026-03-04';
  expect(quickRangeDates(quick, language, wednesday)).toEqual({ date_from, date_to: '2026-03-04' });
});

test.each<[string, Partial<EntryView>, Partial<EntryView>]>([
  ['"this month" is saved without dates', {}, { quick: 'month', date_from: '', date_to: '' }],
  [
    'custom dates are restored',
    { quick: 'custom', date_from: '2026-01-01', date_to: '2026-01-31' },
    { quick: 'custom', date_from: '2026-01-01', date_to: '2026-01-31' },
  ],
  [
    'category, amounts and page size are restored',
    { category_id: 7, amount_min: '100', page_size: 25 },
    { category_id: 7, amount_min: '100', amount_max: '', page_size: 25 },
  ],
])('a saved filter: %s', (_, changes, expected) => {
  expect(savedView(paramsOf({ ...VIEW, ...changes }, 'en'))).toMatchObject(expected);
});

test('ignores an unknown page size and an incomplete date range', () => {
  expect(savedView({ quick: 'custom', date_from: '2026-01-01', limit: 75 })).toEqual({
    category_id: 0,
    amount_min: '',
    amount_max: '',
  });
});
