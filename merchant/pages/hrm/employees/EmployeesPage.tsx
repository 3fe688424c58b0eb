import { Stack, Text, TextInput } from '@mantine/core';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { payrollQueries } from '../../../api/staff/payroll';
import { SalaryTable } from './SalaryTable';

/** Monthly salaries of the staff. */
export default function EmployeesPage() {
  const { t } = useTranslation();
  const [search, setSearch] = useState('');
  const staff = useQuery(payrollQueries.compensation());
  const text = search.trim().toLowerCase();
  return (
    <Stack className="crm-page">
      <PageHead title={t('hrm.employees.title')} note={t('hrm.employees.subtitle')}>
        <TextInput
          aria-label={t('common.search')}
          placeholder={t('common.search')}
          leftSection={<IconSearch size={16} stroke={1.6} />}
          value={search}
          onChange={(event) => setSearch(event.currentTarget.value)}
        />
      </PageHead>
      <PageCard>
        <Loaded query={staff}>
          {(rows) => (
            <SalaryTable
              rows={rows.filter(({ full_name, email, role }) =>
                [full_name, email, role].some((part) => part.toLowerCase().includes(text)),
              )}
            />
          )}
        </Loaded>
      </PageCard>
      <Text size="sm" c="dimmed">
        {t('hrm.employees.hint')}
      </Text>
    </Stack>
  );
}
