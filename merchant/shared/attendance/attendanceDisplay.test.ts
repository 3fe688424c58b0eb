import { expect, test } from 'vitest';
import type { LeaveRequest } from '../../api/staff/attendance';
import { i18n } from '../../frame/i18n';
import { formatLeaveRequest } from './attendanceDisplay';

const day = { type: 'casual', from_date: '2025-03-10', to_date: '2025-03-10', days: 1 } as LeaveRequest;

test.each([
  [{ to_date: '2025-03-12', days: 3 }, 'Casual · 2025-03-10→2025-03-12 (3d)'],
  [{ type: 'sick', period: 'first_half' }, 'Sick · 2025-03-10 (First half)'],
  [{ type: 'annual', period: 'hours', hours: 2, start_time: '14:00' }, 'Annual · 2025-03-10 (2h @14:00)'],
  [{ period: 'hours', hours: 2 }, 'Casual · 2025-03-10 (2h)'],
] satisfies [Partial<LeaveRequest>, string][])('describes the leave request %o as %s', (leave, text) => {
  expect(formatLeaveRequest({ ...day, ...leave }, i18n.t)).toBe(text);
});
