import { Group, Select, TextInput } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Loaded } from '../../../common/office/calls/Loaded';
import { Ltr } from '../../../common/office/Ltr';
import { DataTable } from '../../../common/office/table/DataTable';
import { AUDIT_TABLE_OPTIONS, auditQueries } from '../../api/administration/audit';
import type { DateRange } from '../../api/company';
import { useTranslation } from '../../frame/useTranslation';
import { EmptyState } from '../../shared/EmptyState';
import { localMinute } from '../../shared/localMinute';
import { DayRange } from './DayRange';

const LIMIT = 200;

export function AuditLog() {
  const { t } = useTranslation();
  const [table, setTable] = useState('');
  const [row, setRow] = useState('');
  const [range, setRange] = useState<DateRange>({});
  const events = useQuery({
    ...auditQueries.log({ table_name: table, row_pk: row ? Number(row) : null, ...range, limit: LIMIT }),
    placeholderData: keepPreviousData,
  });
  return (
    <>
      <Group className="erp-filters" mb="md" align="flex-end">
        <Select
          label={t('audit.filters.table')}
          data={[...AUDIT_TABLE_OPTIONS]}
          value={table}
          onChange={(one) => setTable(one ?? '')}
        />
        <TextInput
          dir="ltr"
          inputMode="numeric"
          label={t('audit.filters.rowPk')}
          value={row}
          onChange={(event) => setRow(event.currentTarget.value.replace(/\D/g, ''))}
        />
        <DayRange range={range} onChange={setRange} />
      </Group>
      <Loaded query={events} failedTitle={t('audit.log.errorTitle')}>
        {(rows) => (
          <DataTable
            empty={
              <EmptyState title={t('audit.log.emptyTitle')}>{t('audit.log.emptyDescription')}</EmptyState>
            }
            minWidth={560}
            rows={rows}
            columns={[
              {
                head: t('common.field.date'),
                phone: [2, 'start'],
                cell: ({ at }) => <Ltr>{localMinute(at)}</Ltr>,
              },
              {
                head: t('audit.log.table'),
                phone: [1, 'start'],
                cell: ({ table_name }) => <Ltr>{table_name}</Ltr>,
              },
              { head: t('audit.log.rowPk'), phone: [1, 'next'], cell: ({ row_pk }) => row_pk },
              { head: t('audit.log.action'), phone: [1, 'end'], cell: ({ action }) => <Ltr>{action}</Ltr> },
              {
                head: t('audit.log.actor'),
                phone: [2, 'end', 'named'],
                cell: ({ actor_user_id }) => <Ltr>{`#${actor_user_id ?? '—'}`}</Ltr>,
              },
            ]}
          />
        )}
      </Loaded>
    </>
  );
}
