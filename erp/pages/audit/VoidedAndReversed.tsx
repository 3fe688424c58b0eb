import { Group } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Loaded } from '../../../common/office/calls/Loaded';
import { Ltr } from '../../../common/office/Ltr';
import { DataTable } from '../../../common/office/table/DataTable';
import { auditQueries } from '../../api/administration/audit';
import type { DateRange } from '../../api/company';
import { useTranslation } from '../../frame/useTranslation';
import { EmptyState } from '../../shared/EmptyState';
import { DayRange } from './DayRange';

export function VoidedAndReversed() {
  const { t } = useTranslation();
  const [range, setRange] = useState<DateRange>({});
  const documents = useQuery({ ...auditQueries.voidedReversed(range), placeholderData: keepPreviousData });
  return (
    <>
      <Group className="erp-filters" mb="md" align="flex-end">
        <DayRange range={range} onChange={setRange} />
      </Group>
      <Loaded query={documents} failedTitle={t('audit.voided.errorTitle')}>
        {({ rows }) => (
          <DataTable
            empty={
              <EmptyState title={t('audit.voided.emptyTitle')}>
                {t('audit.voided.emptyDescription')}
              </EmptyState>
            }
            minWidth={640}
            rows={rows.map((row) => ({
              ...row,
              id: `${row.source} ${row.id} ${row.doc_no}`,
              number: row.id,
            }))}
            columns={[
              {
                head: t('common.field.date'),
                phone: [2, 'start'],
                cell: ({ entry_date }) => <Ltr>{entry_date}</Ltr>,
              },
              {
                head: t('common.field.type'),
                phone: [2, 'next'],
                cell: ({ source }) => <Ltr>{source}</Ltr>,
              },
              {
                head: t('common.field.document'),
                phone: [1, 'start'],
                cell: ({ doc_no, number }) => <Ltr>{doc_no ?? `#${number}`}</Ltr>,
              },
              { head: t('audit.voided.kind'), phone: [1, 'end'], cell: ({ kind }) => kind },
              { head: t('common.field.status'), phone: [2, 'end'], cell: ({ status }) => status },
              {
                head: t('common.field.memo'),
                phone: [3, 'start'],
                cell: ({ memo }) => (memo ? <bdi>{memo}</bdi> : '—'),
              },
            ]}
          />
        )}
      </Loaded>
    </>
  );
}
