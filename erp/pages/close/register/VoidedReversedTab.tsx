import { Group, Stack, Text } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useInfiniteScroll } from '../../../../common/loading/useInfiniteScroll';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import { useToday } from '../../../../common/values/useToday';
import { auditQueries, type VoidedReversedDoc } from '../../../api/administration/audit';
import { useTranslation } from '../../../frame/useTranslation';
import { Code } from '../../../shared/Code';
import { EmptyState } from '../../../shared/EmptyState';
import { DayField } from '../../../shared/figures/RangeField';
import { monthToDate } from '../../../shared/monthToDate';
import { RowMark } from '../../../shared/RowMark';
import { StatusBadge } from '../../../shared/StatusBadge';

/** Documents that were voided or reversed in a date range. */
export function VoidedReversedTab() {
  const { t } = useTranslation();
  const defaultRange = monthToDate(useToday());
  const [range = defaultRange, setRange] = useState<typeof defaultRange>();
  const register = useQuery({ ...auditQueries.voidedReversed(range), placeholderData: keepPreviousData });
  const day = (name: keyof typeof range) => ({
    isLabelShown: true,
    value: range[name],
    onChange: (value: string) => setRange({ ...range, [name]: value }),
  });
  return (
    <PageCard title={t('close.tabs.audit')}>
      <Stack>
        <Group className="erp-filters" align="end">
          <DayField label={t('close.audit.fromLabel')} {...day('date_from')} />
          <DayField label={t('close.audit.toLabel')} {...day('date_to')} />
        </Group>
        <Loaded query={register} failedTitle={t('close.audit.errorTitle')}>
          {({ count, rows }) => (
            <>
              <Text c="dimmed">{t('close.audit.rowCount', { count })}</Text>
              {rows.length === 0 ? (
                <EmptyState title={t('close.audit.emptyTitle')}>
                  {t('close.audit.emptyDescription')}
                </EmptyState>
              ) : (
                <Register rows={rows} />
              )}
            </>
          )}
        </Loaded>
      </Stack>
    </PageCard>
  );
}

function Register({ rows }: { rows: readonly VoidedReversedDoc[] }) {
  const { t } = useTranslation();
  const { shown, end } = useInfiniteScroll(rows.length);
  // Unique row ids: an invoice and a bill may have the same id, and an entry that was edited twice was reversed twice.
  const rowsWithId = rows
    .slice(0, shown)
    .map((row) => ({ ...row, id: `${row.source} #${row.id} ${row.kind} ${row.doc_no}`, no: row.id }));
  const columns: DataColumn<(typeof rowsWithId)[number]>[] = [
    {
      head: t('common.field.date'),
      phone: [2, 'start'],
      cell: ({ entry_date }) => (
        <>
          <RowMark color="red" />
          <Code>{entry_date}</Code>
        </>
      ),
    },
    {
      head: t('common.field.source'),
      phone: [2, 'next'],
      cell: ({ source, no }) => <Ltr>{`${source} #${no}`}</Ltr>,
    },
    {
      head: t('common.field.kind'),
      phone: [1, 'end'],
      cell: ({ kind }) => (
        <StatusBadge status={kind} label={t(`common.option.${kind}`, { defaultValue: kind })} />
      ),
    },
    {
      head: t('common.field.doc'),
      phone: [1, 'start'],
      cell: ({ doc_no }) => (doc_no ? <Ltr>{doc_no}</Ltr> : '—'),
    },
    {
      head: t('common.field.memo'),
      phone: [3, 'start'],
      cell: ({ memo }) => (
        <Text size="sm" lineClamp={2} dir="auto">
          {memo ?? '—'}
        </Text>
      ),
    },
  ];
  return (
    <>
      <DataTable minWidth={720} columns={columns} rows={rowsWithId} />
      {end && <div ref={end} />}
    </>
  );
}
