import { SimpleGrid, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { PageCard } from '../../../../common/office/PageCard';
import { type AttendanceSettings, attendanceChanges } from '../../../api/staff/attendance';
import { WeekdayBoxes } from './WeekdayBoxes';

interface OfficeHoursProps {
  stored: AttendanceSettings;
  weekend: readonly string[];
  onWeekend(days: readonly string[] | null): void;
}

/** In minutes. */
const MAX_GRACE_MINUTES = 240;

export function OfficeHours({ stored, weekend, onWeekend }: OfficeHoursProps) {
  const { t } = useTranslation();
  const { work_start, work_end, grace_minutes, weekend_days } = stored;
  const form = useRecordForm({
    record: { work_start, work_end, grace_minutes: String(grace_minutes) },
    change: attendanceChanges.saveSettings,
    input: (_, values) => ({
      opened: { work_start, work_end, grace_minutes, weekend_days },
      edited: { ...values, grace_minutes: Number(values.grace_minutes), weekend_days: [...weekend] },
    }),
    onSaved: () => onWeekend(null),
  });
  const { values } = form;
  const isComplete = values.work_start && values.work_end;
  return (
    <PageCard title={t('hrm.attendance.settings')}>
      <FormFrame isQuiet form={form} isIncomplete={!isComplete} saveText={t('common.save')}>
        <SimpleGrid cols={{ base: 2, xs: 3 }}>
          <TextInput type="time" label={t('hrm.attendance.workStart')} {...form.field('work_start')} />
          <TextInput type="time" label={t('hrm.attendance.workEnd')} {...form.field('work_end')} />
          <NumberField
            decimals={0}
            max={MAX_GRACE_MINUTES}
            label={t('hrm.attendance.grace')}
            {...form.field('grace_minutes')}
          />
        </SimpleGrid>
        <WeekdayBoxes label={t('hrm.attendance.weekend')} days={weekend} onChange={onWeekend} />
      </FormFrame>
    </PageCard>
  );
}
