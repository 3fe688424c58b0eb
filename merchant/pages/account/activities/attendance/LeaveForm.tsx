import { Select, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../../common/office/NumberField';
import { LEAVE_PERIODS, LEAVE_TYPES, leaveChanges } from '../../../../api/staff/attendance';
import { LEAVE_PERIOD_TEXTS } from '../../../../shared/attendance/attendanceDisplay';
import { FieldRow } from '../../../../shared/FieldRow';

const EMPTY = {
  type: 'casual' as (typeof LEAVE_TYPES)[number],
  period: 'full_day' as (typeof LEAVE_PERIODS)[number],
  from: '',
  to: '',
  start_time: '',
  hours: '',
  reason: '',
};

export function LeaveForm() {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: EMPTY,
    change: leaveChanges.apply,
    keepForNext: ['type', 'period'],
    input: (_, { type, period, from, to, start_time, hours, reason }) => ({
      type,
      period,
      from_date: from,
      to_date: period === 'full_day' ? to : from,
      reason,
      ...(period === 'hours' && { hours: Number(hours), ...(start_time && { start_time }) }),
    }),
  });
  const { period, from, to, hours } = form.values;
  const isWholeDays = period === 'full_day';
  const isComplete = from !== '' && (!isWholeDays || to !== '') && (period !== 'hours' || hours !== '');
  return (
    <FormFrame form={form} isIncomplete={!isComplete} saveText={t('hrm.attendance.apply')}>
      <FieldRow>
        <Select
          allowDeselect={false}
          label={t('hrm.attendance.leaveKind')}
          data={LEAVE_TYPES.map((value) => ({ value, label: t(`hrm.attendance.leaveType.${value}`) }))}
          {...form.field('type')}
        />
        <Select
          allowDeselect={false}
          label="Period"
          data={LEAVE_PERIODS.map((value) => ({ value, label: LEAVE_PERIOD_TEXTS[value] }))}
          {...form.field('period')}
          onChange={(next) => next && form.set({ period: next, ...(next !== 'full_day' && { to: from }) })}
        />
        <TextInput
          type="date"
          label={t('hrm.attendance.from')}
          {...form.field('from')}
          onChange={({ currentTarget: { value } }) =>
            form.set({ from: value, ...(!isWholeDays && { to: value }) })
          }
        />
        {isWholeDays && (
          <TextInput type="date" min={from} label={t('hrm.attendance.to')} {...form.field('to')} />
        )}
        {period === 'hours' && (
          <>
            <TextInput type="time" label="From time" {...form.field('start_time')} />
            <NumberField min={1} max={24} label={LEAVE_PERIOD_TEXTS.hours} {...form.field('hours')} />
          </>
        )}
        <TextInput
          flex={1}
          miw={200}
          dir="auto"
          label={t('hrm.attendance.reason')}
          {...form.field('reason')}
        />
      </FieldRow>
    </FormFrame>
  );
}
