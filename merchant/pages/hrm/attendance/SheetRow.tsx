import { type CSSProperties, memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../common/office/Ltr';
import type { AttendanceCell, AttendanceSheet } from '../../../api/staff/attendance';
import {
  ATTENDANCE_STATUS_COLORS,
  formatPunchTime,
  STATUS_CODES,
} from '../../../shared/attendance/attendanceDisplay';
import type { MarkedDay } from './MarkDialog';
import classes from './MonthSheet.module.css';
import type { SheetDay } from './sheetDays';

interface SheetRowProps {
  user: AttendanceSheet['users'][number];
  row: number;
  days: readonly SheetDay[];
  onOpen(target: MarkedDay): void;
}

/** Highlighted, as they matter most. All other statuses are plain letters. */
const HIGHLIGHTED_STATUSES = new Set(['late', 'absent', 'half_day', 'on_leave']);

export const SheetRow = memo(function SheetRow({ user, row, days, onOpen }: SheetRowProps) {
  const { t } = useTranslation();
  const { user_id, full_name, cells, totals } = user;
  const name = full_name || `#${user_id}`;
  const { present = 0, late = 0, half_day = 0, absent = 0 } = totals;
  // Only one cell of the sheet is in the tab order.
  const isTabStop = (day: SheetDay) => row === 0 && (day.kind === 'today' || day.day === 1);
  const stop = days.findLast(isTabStop);

  return (
    <tr className={classes.row}>
      <th scope="row" className={classes.name} title={name}>
        <bdi>{name}</bdi>
      </th>
      {days.map((day) => {
        const cell = cells[day.day];
        const status = cell?.status || null;
        const color = status && (ATTENDANCE_STATUS_COLORS[status] ?? 'gray');
        return (
          <td key={day.day} data-kind={day.kind}>
            <button
              type="button"
              tabIndex={day === stop ? 0 : -1}
              data-place={`${row}:${day.day}`}
              className={classes.day}
              title={titleOf(cell, day.date)}
              aria-label={`${name}, ${titleOf(cell, day.date)}, ${status ? t(`hrm.attendance.status.${status}`, { defaultValue: status }) : '—'}`}
              onClick={() => onOpen({ userId: user_id, name, date: cell?.date ?? day.date })}
            >
              <span
                className={classes.mark}
                data-tinted={(status && HIGHLIGHTED_STATUSES.has(status)) || undefined}
                style={markColors(color)}
              >
                {(status && STATUS_CODES[status]) ?? '·'}
              </span>
            </button>
          </td>
        );
      })}
      <td className={classes.totals} title={t('hrm.attendance.totalsHint')}>
        <Ltr>
          {present}/{late + half_day}/{absent}
        </Ltr>
      </td>
    </tr>
  );
});

const markColors = (color: string | null) =>
  color
    ? ({
        '--mark': `var(--mantine-color-${color}-light-color)`,
        '--tint': `var(--mantine-color-${color}-light)`,
      } as CSSProperties)
    : undefined;

function titleOf(cell: AttendanceCell | undefined, date: string): string {
  const { check_in_at: checkIn, check_out_at: checkOut } = cell ?? {};
  return [
    cell?.date ?? date,
    ...(checkIn ? [`in ${formatPunchTime(checkIn)}`] : []),
    ...(checkOut ? [`out ${formatPunchTime(checkOut)}`] : []),
  ].join(' · ');
}
