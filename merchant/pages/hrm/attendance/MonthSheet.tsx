import { Badge, Card, Group, Text } from '@mantine/core';
import { type CSSProperties, type KeyboardEvent, useCallback, useEffect, useMemo, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollStrip } from '../../../../common/office/ScrollStrip';
import { useDialogFor } from '../../../../common/office/useDialogFor';
import { formatterOf } from '../../../../common/office/values/dates';
import {
  ATTENDANCE_STATUSES,
  type AttendanceSheet,
  type AttendanceStatus,
} from '../../../api/staff/attendance';
import { ATTENDANCE_STATUS_COLORS, STATUS_CODES } from '../../../shared/attendance/attendanceDisplay';
import { MarkDialog, type MarkedDay } from './MarkDialog';
import classes from './MonthSheet.module.css';
import { SheetRow } from './SheetRow';
import { dateOfDay, type SheetDay, weekdayCode } from './sheetDays';

const formatWeekday = formatterOf(undefined, { weekday: 'short' });

interface MonthSheetProps {
  sheet: AttendanceSheet & { month: string };
  weekendDays: readonly string[];
  /** Pins the shown month, so that it doesn't change at midnight. */
  onMonth(month: string): void;
}

/** One row for each employee and one column for each day. Arrows move between the days. */
export function MonthSheet({ sheet, weekendDays, onMonth }: MonthSheetProps) {
  const { t } = useTranslation();
  const grid = useRef<HTMLDivElement>(null);
  const markDialog = useDialogFor<MarkedDay>();
  const { month, users, today, days_in_month: length } = sheet;
  const open = useCallback(
    (day: MarkedDay) => {
      // Keeps the month if it ends while one of its days is edited.
      onMonth(month);
      markDialog.open(day);
    },
    [month, onMonth, markDialog.open],
  );
  // Memoized, or all rows would re-render whenever a day is opened.
  const days = useMemo(
    () =>
      Array.from({ length }, (_, index): SheetDay => {
        const date = dateOfDay(month, index + 1);
        const kind =
          date === today ? 'today' : weekendDays.includes(weekdayCode(date)) ? 'weekend' : undefined;
        return { day: index + 1, date, kind };
      }),
    [length, month, today, weekendDays],
  );
  // Read from the current data, as a colleague may change the day while its dialog is open.
  const cellOf = ({ userId, date }: MarkedDay) =>
    users.find(({ user_id }) => user_id === userId)?.cells[Number(date.slice(-2))];
  const totalOf = (status: AttendanceStatus) =>
    users.reduce((sum, { totals }) => sum + (totals[status] ?? 0), 0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the month changes
  useEffect(() => {
    const scroller = grid.current;
    const column = scroller?.querySelector<HTMLElement>('[data-kind="today"]');
    if (!scroller || !column) return;
    // Scrolls by the distance between the centres, which works in RTL, too.
    const horizontalCenter = (element: HTMLElement) => {
      const { left, width } = element.getBoundingClientRect();
      return left + width / 2;
    };
    scroller.scrollLeft += horizontalCenter(column) - horizontalCenter(scroller);
  }, [month]);

  function moveFocus(event: KeyboardEvent<HTMLDivElement>) {
    const cell = event.target as HTMLElement;
    const place = cell.dataset.place?.split(':').map(Number);
    const forward = getComputedStyle(cell).direction === 'rtl' ? -1 : 1;
    const step = {
      ArrowRight: [0, forward],
      ArrowLeft: [0, -forward],
      ArrowDown: [1, 0],
      ArrowUp: [-1, 0],
    }[event.key];
    if (!place || !step) return;
    event.preventDefault();
    const [row = 0, day = 0] = place.map((number, index) => number + (step[index] ?? 0));
    const next = grid.current?.querySelector<HTMLElement>(`[data-place="${row}:${day}"]`);
    if (!next) return;
    cell.tabIndex = -1;
    next.tabIndex = 0;
    next.focus();
  }

  return (
    <>
      <ScrollStrip hasQuietArrows>
        <Group gap={6} wrap="nowrap">
          {ATTENDANCE_STATUSES.map((status) => (
            <Badge key={status} size="lg" color={ATTENDANCE_STATUS_COLORS[status]}>
              {STATUS_CODES[status]} · {t(`hrm.attendance.status.${status}`)} ({totalOf(status)})
            </Badge>
          ))}
        </Group>
      </ScrollStrip>
      <Card padding={0}>
        <section
          ref={grid}
          aria-label={t('hrm.attendance.title')}
          className={classes.sheet}
          onKeyDown={moveFocus}
        >
          <table style={{ '--days': days.length } as CSSProperties}>
            <thead>
              <tr className={classes.head}>
                <th className={classes.name}>{t('hrm.attendance.employee')}</th>
                {days.map(({ day, date, kind }) => (
                  <th key={day} data-kind={kind} title={formatWeekday(date)}>
                    {day}
                  </th>
                ))}
                <th className={classes.totals} title={t('hrm.attendance.totalsHint')}>
                  P/L/A
                </th>
              </tr>
            </thead>
            <tbody>
              {users.map((user, index) => (
                <SheetRow key={user.user_id} user={user} row={index} days={days} onOpen={open} />
              ))}
            </tbody>
          </table>
        </section>
        {users.length === 0 && (
          <Text c="dimmed" p="md">
            {t('hrm.attendance.empty')}
          </Text>
        )}
      </Card>
      {markDialog.opened && (
        <MarkDialog {...markDialog.row} cell={cellOf(markDialog.row)} onClose={markDialog.onClose} />
      )}
    </>
  );
}
