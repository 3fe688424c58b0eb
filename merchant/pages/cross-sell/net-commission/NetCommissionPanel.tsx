import { Stack, TextInput } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { SearchSelect } from '../../../../common/office/choices/SearchSelect';
import { PageCard } from '../../../../common/office/PageCard';
import { formatBnDate } from '../../../../common/office/values/dates';
import { crossSellQueries } from '../../../api/staff/crossSell';
import { Figure } from '../../../shared/analytics/Figure';
import { useEmployees } from '../../../shared/commissions/useEmployees';
import { FieldRow } from '../../../shared/FieldRow';
import { LongTable } from '../../../shared/table/LongTable';

/** Commissions by employee and day, less returns. */
export function NetCommissionPanel() {
  const { t } = useTranslation();
  const { nameOf, choices } = useEmployees();
  const [filter, setFilter] = useState({
    employee_user_id: null as string | null,
    date_from: '',
    date_to: '',
  });
  const report = useQuery({ ...crossSellQueries.netCommission(filter), placeholderData: keepPreviousData });
  return (
    <Stack maw={1240}>
      <FieldRow>
        {report.data?.scope !== 'self' && (
          <SearchSelect
            actsAtOnce
            clearable
            label={t('crossSell.filterEmployee')}
            placeholder={t('crossSell.filterEmployee')}
            {...choices}
            value={filter.employee_user_id}
            onChange={(employee_user_id) => setFilter({ ...filter, employee_user_id })}
          />
        )}
        <TextInput
          type="date"
          label={t('crossSell.filterDateFrom')}
          value={filter.date_from}
          onChange={(event) => setFilter({ ...filter, date_from: event.currentTarget.value })}
        />
        <TextInput
          type="date"
          label={t('crossSell.filterDateTo')}
          value={filter.date_to}
          onChange={(event) => setFilter({ ...filter, date_to: event.currentTarget.value })}
        />
      </FieldRow>
      <PageCard>
        <Loaded query={report}>
          {({ results }) => (
            <LongTable
              highlightOnHover
              minWidth={560}
              rows={results}
              empty={t('crossSell.empty')}
              columns={[
                {
                  head: t('crossSell.netCommissionEmployee'),
                  phone: [1, 'start'],
                  cell: ({ employee_user_id }) => <bdi>{nameOf(employee_user_id)}</bdi>,
                },
                {
                  head: t('crossSell.netCommissionDay'),
                  phone: [2, 'start'],
                  cell: ({ day }) => formatBnDate(day),
                },
                {
                  head: t('crossSell.netCommissionGross'),
                  phone: [2, 'end', 'named'],
                  end: true,
                  cell: ({ gross_commission }) => <Figure value={gross_commission} />,
                },
                {
                  head: t('crossSell.netCommissionReturnDeduction'),
                  phone: [3, 'start', 'named'],
                  end: true,
                  cell: ({ return_deduction }) => <Figure value={return_deduction} />,
                },
                {
                  head: t('crossSell.netCommissionNet'),
                  phone: [1, 'end'],
                  end: true,
                  cell: ({ net_commission }) => <Figure strong value={net_commission} />,
                },
              ]}
            />
          )}
        </Loaded>
      </PageCard>
    </Stack>
  );
}
