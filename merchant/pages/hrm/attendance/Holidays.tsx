import { ActionIcon, SimpleGrid, Stack, Text, TextInput } from '@mantine/core';
import IconPencil from '@tabler/icons-react/icons/IconPencil';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { showSuccessToast } from '../../../../common/office/toasts';
import { attendanceChanges, attendanceQueries, type Holiday } from '../../../api/staff/attendance';
import { RuleLine } from './RuleLine';

export function Holidays({ year }: { year: number }) {
  const { t } = useTranslation();
  const holidays = useQuery(attendanceQueries.holidays(year));
  const remove = useChange(attendanceChanges.removeHoliday);
  const [edited, setEdited] = useState<Holiday | null>(null);
  return (
    <PageCard title={t('hrm.attendance.holidays', { year })}>
      <Loaded query={holidays}>
        {(all) =>
          all.length === 0 ? (
            <Text c="dimmed">{t('hrm.attendance.holidaysEmpty')}</Text>
          ) : (
            <Stack gap={0} role="list">
              {all.map((holiday) => (
                <RuleLine
                  key={holiday.id}
                  id={holiday.id}
                  remove={remove}
                  buttons={
                    <ActionIcon
                      variant="subtle"
                      title={t('common.edit')}
                      aria-label={t('common.edit')}
                      onClick={() => setEdited(holiday)}
                    >
                      <IconPencil size={16} stroke={1.6} />
                    </ActionIcon>
                  }
                >
                  <Text span c="dimmed">
                    <Ltr>{holiday.date}</Ltr>
                  </Text>{' '}
                  <bdi>{holiday.name}</bdi>
                </RuleLine>
              ))}
            </Stack>
          )
        }
      </Loaded>
      <FailureAlert error={remove.error} />
      <HolidayForm key={edited?.id} holiday={edited} year={year} onClose={() => setEdited(null)} />
    </PageCard>
  );
}

interface HolidayFormProps {
  holiday: Holiday | null;
  year: number;
  onClose: () => void;
}

function HolidayForm({ holiday, year, onClose }: HolidayFormProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { date: holiday?.date ?? '', name: holiday?.name ?? '' },
    name: holiday?.date,
    change: attendanceChanges.saveHoliday,
    ...(!holiday && { keepForNext: [] }),
    input: (_, values) => values,
    onSaved(_, sent) {
      onClose();
      // The list shows the current year, but next year's holidays are often entered in December.
      if (!sent.date.startsWith(`${year}-`)) {
        showSuccessToast(`${t('settings.companyProfile.saved')}: ${sent.date} ${sent.name}`);
      }
    },
  });
  const { date, name } = form.values;
  return (
    <FormFrame
      isQuiet
      form={form}
      isIncomplete={!date || !name.trim()}
      {...(holiday && { cancel: onClose })}
      saveText={t(holiday ? 'common.save' : 'common.add')}
    >
      <SimpleGrid cols={2}>
        <TextInput type="date" label={t('hrm.attendance.holidayDate')} {...form.field('date')} />
        <TextInput dir="auto" label={t('hrm.attendance.holidayName')} {...form.field('name')} />
      </SimpleGrid>
    </FormFrame>
  );
}
