import { Badge, SimpleGrid, Stack, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { attendanceChanges, attendanceQueries } from '../../../api/staff/attendance';
import { SHIFT_TEXTS } from '../../../shared/attendance/attendanceDisplay';
import { RuleLine } from './RuleLine';
import { WeekdayBoxes } from './WeekdayBoxes';

const EMPTY = { code: '', name: '', start_time: '', end_time: '', weekend: [] as string[] };

/** Shifts for staff whose hours differ from the office hours. */
export function Shifts() {
  const { t } = useTranslation();
  const shifts = useQuery(attendanceQueries.allShifts());
  const remove = useChange(attendanceChanges.removeShift);
  const form = useRecordForm({
    record: EMPTY,
    change: attendanceChanges.createShift,
    keepForNext: [],
    input: (_, { code, name, start_time, end_time, weekend }) => ({
      code: code.trim().toLowerCase(),
      name_en: name.trim() || code.trim(),
      start_time,
      end_time,
      ...(weekend.length > 0 && { weekend_days: weekend }),
    }),
  });
  const { code, start_time, end_time, weekend } = form.values;
  return (
    <PageCard title={SHIFT_TEXTS.title}>
      <Loaded query={shifts}>
        {(all) =>
          all.length === 0 ? (
            <Text c="dimmed">{SHIFT_TEXTS.empty}</Text>
          ) : (
            <Stack gap={0} role="list">
              {all.map((shift) => (
                <RuleLine key={shift.id} id={shift.id} remove={remove}>
                  <b>{shift.name_en || shift.name_bn || shift.code}</b>{' '}
                  <Text span c="dimmed">
                    <Ltr>
                      {shift.start_time}–{shift.end_time}
                    </Ltr>
                  </Text>{' '}
                  {!shift.active && <Badge color="gray">{SHIFT_TEXTS.inactive}</Badge>}
                </RuleLine>
              ))}
            </Stack>
          )
        }
      </Loaded>
      <FailureAlert error={remove.error} />
      <FormFrame
        isQuiet
        form={form}
        isIncomplete={!code.trim() || !start_time || !end_time}
        saveText={t('common.add')}
      >
        <SimpleGrid cols={2}>
          <TextInput dir="auto" label={SHIFT_TEXTS.code} {...form.field('code')} />
          <TextInput dir="auto" label={SHIFT_TEXTS.name} {...form.field('name')} />
          <TextInput type="time" label={t('hrm.attendance.workStart')} {...form.field('start_time')} />
          <TextInput type="time" label={t('hrm.attendance.workEnd')} {...form.field('end_time')} />
        </SimpleGrid>
        <WeekdayBoxes
          label={SHIFT_TEXTS.weekend}
          days={weekend}
          onChange={(days) => form.set({ weekend: days })}
        />
      </FormFrame>
    </PageCard>
  );
}
