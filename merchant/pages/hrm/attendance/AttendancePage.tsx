import { Grid, Stack } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageHead } from '../../../../common/office/PageHead';
import { usePersistedState } from '../../../../common/session/usePersistedState';
import { monthOf } from '../../../../common/values/days';
import { useToday } from '../../../../common/values/useToday';
import { attendanceQueries } from '../../../api/staff/attendance';
import { MonthField } from '../shared/MonthField';
import { Holidays } from './Holidays';
import { LeaveQueue } from './LeaveQueue';
import { MonthSheet } from './MonthSheet';
import { OfficeHours } from './OfficeHours';
import { Shifts } from './Shifts';

/** Attendance sheet, leave requests, working hours, shifts and holidays. */
export default function AttendancePage() {
  const { t } = useTranslation();
  const thisMonth = monthOf(useToday());
  const [chosen, setMonth] = useState('');
  const month = chosen || thisMonth;
  /** Unsaved weekend days, which the sheet already previews. */
  const [weekend, setWeekend] = usePersistedState<readonly string[] | null>('weekend', null);
  const sheet = useQuery({ ...attendanceQueries.sheet(month), placeholderData: keepPreviousData });
  const settings = useQuery(attendanceQueries.settings());
  const weekendDays = weekend ?? settings.data?.weekend_days ?? [];

  return (
    <Stack className="crm-page">
      <PageHead title={t('hrm.attendance.title')} note={t('hrm.attendance.subtitle')}>
        <MonthField value={month} onChange={(typed) => typed && setMonth(typed)} />
      </PageHead>
      <Loaded query={sheet}>
        {(loaded) => (
          <MonthSheet key={loaded.month} sheet={loaded} weekendDays={weekendDays} onMonth={setMonth} />
        )}
      </Loaded>
      <Grid>
        <Grid.Col span={{ base: 12, md: 7 }}>
          <LeaveQueue />
        </Grid.Col>
        <Grid.Col span={{ base: 12, md: 5 }}>
          <Stack>
            <Loaded query={settings}>
              {(stored) => <OfficeHours stored={stored} weekend={weekendDays} onWeekend={setWeekend} />}
            </Loaded>
            <Shifts />
            <Holidays year={Number(month.slice(0, 4))} />
          </Stack>
        </Grid.Col>
      </Grid>
    </Stack>
  );
}
