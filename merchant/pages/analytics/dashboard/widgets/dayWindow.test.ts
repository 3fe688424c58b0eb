import { expect, test } from 'vitest';
import { dayWindow } from './dayWindow';

const TODAY = '2024-05-10';

test.each([
  ['no dates', {}, 7, '2024-05-04', '2024-05-10'],
  ['no dates', { from: '', to: '' }, 30, '2024-04-11', '2024-05-10'],
  ['only an end date', { to: '2024-03-01' }, 7, '2024-02-24', '2024-03-01'],
  ['only a start date', { from: '2024-01-31' }, 7, '2024-01-31', '2024-05-10'],
  ['both dates', { from: '2024-01-01', to: '2024-01-02' }, 30, '2024-01-01', '2024-01-02'],
  ['an invalid date', { to: '2024-02-30' }, 7, undefined, '2024-02-30'],
])('returns the date range for %s: %o, %d days', (_, range, days, from, to) => {
  expect(dayWindow(range, days, TODAY)).toEqual({ from, to });
});
