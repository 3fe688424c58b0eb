import i18n from 'i18next';
import { beforeAll, expect, test } from 'vitest';
import close from '../../../../public/erp/locales/en/close.json';
import type { CloseTask } from '../../../api/books/periods';
import {
  changePercent,
  closeBooksBlocked,
  closeBooksTip,
  isChecklistComplete,
  likelyPeriods,
  openCloseTasks,
  reopenBlocked,
  reopenTip,
} from './closeRules';

beforeAll(() => i18n.init({ lng: 'en', nsSeparator: false, resources: { en: { erp: { close } } } }));

const task = (label: string, status = 'pending', certified_at: string | null = null): CloseTask => ({
  id: 1,
  code: label.toLowerCase(),
  label,
  status,
  certified_at,
  account_id: null,
});
const tasks = [task('Bank', 'done'), task('Cash'), task('Stock', 'pending', '2026-06-30'), task('VAT')];
const half = { pct_complete: 50, tasks };
const full = { pct_complete: '100.00', tasks: [] };

test('a task is open until it is done or certified', () => {
  expect(openCloseTasks(tasks).map(({ label }) => label)).toEqual(['Cash', 'VAT']);
});

test('suggests the latest open periods that have begun', () => {
  const period = (month: string, status: 'open' | 'closed' = 'open') => ({
    id: Number(month),
    period_no: Number(month),
    starts_on: `2026-${month}-01`,
    ends_on: `2026-${month}-28`,
    status,
  });
  const periods = ['06', '05', '04', '03', '02'].map((month) => period(month));
  const offered = likelyPeriods([...periods, period('01', 'closed')], '2026-05-20');
  expect(offered.map(({ id }) => id)).toEqual([3, 4, 5]);
});

test.each([
  [undefined, false],
  [100, true],
  ['100', true],
  ['100.00', true],
  ['99.5', false],
  [0, false],
])('a checklist at %o is complete: %o', (pct_complete, expected) => {
  expect(isChecklistComplete(pct_complete === undefined ? undefined : { pct_complete })).toBe(expected);
});

test.each([
  // A missing permission takes precedence over all other reasons.
  [false, null, 'closed', undefined, true, 'close.manage permission required'],
  [false, 5, 'open', full, true, 'close.manage permission required'],
  [true, null, undefined, undefined, true, 'Select a period'],
  [true, 5, 'closed', half, true, 'Period already closed'],
  [true, 5, 'locked', full, true, 'Period locked — reopen first'],
  [true, 5, 'open', undefined, true, 'Checklist not 100% — incomplete tasks remain'],
  [true, 5, 'open', half, false, 'Checklist not 100% — Cash, VAT'],
  [true, 5, 'soft_closed', { ...half, tasks: [] }, false, 'Checklist not 100% — incomplete tasks remain'],
  [true, 5, 'soft_closed', full, false, 'Close books'],
  [true, 5, null, full, false, 'Close books'],
] as const)(
  'explains whether a period can be closed: permission %o, period %o, status %o (%#)',
  (may, id, status, checklist, blocked, tip) => {
    expect(closeBooksBlocked(may, id, status, checklist !== undefined)).toBe(blocked);
    expect(closeBooksTip(may, id, status, checklist)).toBe(tip);
  },
);

test.each([
  [false, 5, 'closed', 'period.reopen permission required'],
  [true, null, 'closed', 'Select a period'],
  [true, 5, 'open', 'Only closed, locked or soft-closed periods can be reopened'],
  [true, 5, undefined, 'Only closed, locked or soft-closed periods can be reopened'],
  [true, 5, 'closed', null],
  [true, 5, 'locked', null],
  [true, 5, 'soft_closed', null],
] as const)('reopening with permission %o, period %o, status %o: %o', (may, id, status, tip) => {
  expect(reopenBlocked(may, id, status) && reopenTip(may, id)).toBe(tip ?? false);
});

test.each([
  ['0.1250', '13%'],
  ['-0.1250', '-12%'],
  ['0.2850', '29%'],
  ['-0.0040', '0%'],
  ['12.0000', '1200%'],
])('a change of %s is shown as %s', (ratio, text) => {
  expect(changePercent(ratio)).toBe(text);
});
