import { expect, test } from 'vitest';
import { dayWindow } from './dayWindow';

const TODAY = '2024-05-10';

test.each([
  ['no range', {}, 7, '2024-05-04', '2024-05-10'],
  ['no range', { from: '', to: '' }, 30, '2024-04-11', '2024-05-10'],
  ['an end', { to: '2024-03-01' }, 7, '2024-02-24', '2024-03-01'],
  ['a start', { from: '2024-01-31' }, 7, '2024-01-31', '2024-05-10'],
  ['both', { from: '2024-01-01', to: '2024-01-02' }, 30, '2024-01-01', '2024-01-02'],
  ['what is no day', { to: '2024-02-30' }, 7, undefined, '2024-02-30'],
])('with %s, %o over %d days', (_, range, days, from, to) => {
  expect(dayWindow(range, days, TODAY)).toEqual({ from, to });
});
