import { Modal, Select, SimpleGrid, Text, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import {
  ATTENDANCE_STATUSES,
  type AttendanceCell,
  type AttendanceStatus,
  attendanceChanges,
} from '../../../api/staff/attendance';

import { dayAfter } from './sheetDays';

export interface MarkTarget {
  userId: number;
  name: string;
  date: string;
  /** Absent for a day that the sheet knows nothing of. */
  cell: AttendanceCell | undefined;
}

/** 09:05, on this machine's clock, as a time field wants it. */
function toHourMinute(time: string | null | undefined): string {
  const date = new Date(time ?? '');
  if (Number.isNaN(date.getTime())) return '';
  return [date.getHours(), date.getMinutes()].map((part) => String(part).padStart(2, '0')).join(':');
}

export function MarkDialog({ userId, name, date, cell, onClose }: MarkTarget & { onClose: () => void }) {
  const { t } = useTranslation();
  /** An emptied time is taken away; an untouched one is not sent and keeps its seconds and its day. */
  const punch = (time: string, day = date) => (time ? `${day}T${time}` : null);
  const form = useRecordForm({
    record: {
      status: (cell?.status ?? '') as AttendanceStatus | '',
      came: toHourMinute(cell?.check_in_at),
      left: toHourMinute(cell?.check_out_at),
      note: cell?.note ?? '',
    },
    change: attendanceChanges.mark,
    input: (changed, { status, came, left, note }) => ({
      user_id: userId,
      date,
      ...(status && { status }),
      ...(changed.came !== undefined && { check_in_at: punch(came) }),
      // Whoever leaves before the hour they came at has worked past midnight.
      ...(changed.left !== undefined && { check_out_at: punch(left, left < came ? dayAfter(date) : date) }),
      ...(note.trim() && { note: note.trim() }),
    }),
    onSaved: onClose,
  });
  return (
    <Modal opened size={420} onClose={onClose} title={`${name} · ${date}`}>
      <FormFrame form={form} saveText={t('common.save')}>
        <Select
          data-autofocus
          allowDeselect={false}
          label={t('hrm.attendance.markStatus')}
          data={[
            { value: '', label: t('hrm.attendance.markAuto') },
            ...ATTENDANCE_STATUSES.map((value) => ({ value, label: t(`hrm.attendance.status.${value}`) })),
          ]}
          {...form.field('status')}
        />
        <SimpleGrid cols={2}>
          <TextInput type="time" label={t('hrm.attendance.checkIn')} {...form.field('came')} />
          <TextInput type="time" label={t('hrm.attendance.checkOut')} {...form.field('left')} />
        </SimpleGrid>
        <Text size="sm" c="dimmed">
          {t('hrm.attendance.markClearHint')}
        </Text>
        <TextInput dir="auto" label={t('hrm.attendance.note')} {...form.field('note')} />
      </FormFrame>
    </Modal>
  );
}
