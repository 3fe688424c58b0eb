import { expect, test } from 'vitest';
import { CROSS_SELL_START, employeePills, listFilters } from './crossSellView';

test('sorts employees by number of orders, including those missing from the directory', () => {
  const directory = [
    { id: 12, full_name: 'Farhana' },
    { id: 13, full_name: 'Babul' },
    { id: 14, full_name: 'Gone', active: false },
  ];
  expect(
    employeePills({ all: 7, 12: 5, 99: 2 }, directory).map(({ label, count }) => `${label} ${count}`),
  ).toEqual(['Farhana 5', '#99 2', 'Babul 0']);
});

test('sends only the filters that are set', () => {
  const sent = (view: Partial<typeof CROSS_SELL_START>) =>
    Object.fromEntries(
      Object.entries(listFilters({ ...CROSS_SELL_START, ...view })).filter(([, value]) => value),
    );
  expect(sent({ q: '  ' })).toEqual({});
  expect(sent({ q: ' 017 ', placed_at_gte: '2026-12-01', ordering: 'serial_no', employee: '4' })).toEqual({
    q: '017',
    placed_at_gte: '2026-12-01',
    date_from: '2026-12-01',
    ordering: 'serial_no',
    employee_user_id: '4',
  });
});
