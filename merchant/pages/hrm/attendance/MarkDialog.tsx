import { Modal, Select, SimpleGrid, Text, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import {
  ATTENDANCE_STATUSES,
  type AttendanceCell,
  attendanceChanges,
  dayFields,
} from '../../../api/staff/attendance';

/** A day of an employee. */
export interface MarkedDay {
  userId: number;
  name: string;
  date: string;
}

interface MarkDialogProps extends MarkedDay {
  /** Undefined if the sheet has no entry for the day. */
  cell: AttendanceCell | undefined;
  onClose(): void;
}

export function MarkDialog({ userId, name, date, cell, onClose }: MarkDialogProps) {
  const { t } = useTranslation();
  const record = dayFields(cell);
  const form = useRecordForm({
    record,
    change: attendanceChanges.mark,
    input: (_, edited) => ({ user_id: userId, date, opened: record, edited }),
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
