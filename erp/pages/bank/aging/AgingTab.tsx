import { Group, SimpleGrid, Stack, Text } from '@mantine/core';
import IconClock from '@tabler/icons-react/icons/IconClock';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useInfiniteScroll } from '../../../../common/loading/useInfiniteScroll';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { useChosenDay } from '../../../../common/values/useToday';
import { BANK_AGING_BUCKET_LABELS, type BankAging, bankQueries } from '../../../api/treasury/bank';
import { DateField } from '../../../shared/DateField';
import { EmptyState } from '../../../shared/EmptyState';
import { StatusBadge } from '../../../shared/StatusBadge';
import { BankAccountSelect } from '../shared/BankAccountSelect';
import { ImportIdField } from '../shared/ImportIdField';
import { MarkedDay } from '../shared/Marked';
import { lineColor, StatementAmount } from '../shared/statementLine';
import type { BankTabProps } from '../shared/useBankAddress';

const BUCKET_COLORS: Readonly<Record<string, string>> = {
  '0_7': 'green',
  '8_30': 'blue',
  '31_60': 'orange',
  '61_plus': 'red',
};

/** Statement lines that aren't reconciled yet, by age. */
export function AgingTab(props: BankTabProps) {
  const [asOf, setAsOf] = useChosenDay();
  const [importId, setImportId] = useState<number | null>(null);
  const accountId = props.account?.account_id;
  return (
    <Stack>
      <PageCard>
        <Group className="erp-filters" align="end">
          <BankAccountSelect {...props} />
          <DateField label="As of" value={asOf} onChange={setAsOf} />
          <ImportIdField value={importId} onChange={setImportId} placeholder="All imports" />
        </Group>
      </PageCard>
      {accountId !== undefined && (
        <Aging key={accountId} accountId={accountId} filter={{ as_of: asOf, import_id: importId }} />
      )}
    </Stack>
  );
}

function Aging(props: { accountId: number; filter: { as_of: string; import_id: number | null } }) {
  const aging = useQuery({
    ...bankQueries.aging(props.accountId, props.filter),
    placeholderData: keepPreviousData,
  });
  return (
    <Loaded query={aging}>
      {({ total_unreconciled, over_30_days, as_of, buckets }) => (
        <Stack>
          <SimpleGrid cols={{ base: 1, md: 2 }}>
            <PageCard title="Unreconciled Summary">
              <Text>
                Total: <b>{total_unreconciled}</b> · Over 30 days: <b>{over_30_days}</b> (as of{' '}
                <Ltr>{as_of}</Ltr>)
              </Text>
            </PageCard>
            <PageCard title="Over 30 Days">
              <Text fw={700}>{over_30_days} items older than 30 days</Text>
            </PageCard>
          </SimpleGrid>
          {buckets.map((bucket) => (
            <Bucket key={bucket.key} bucket={bucket} />
          ))}
        </Stack>
      )}
    </Loaded>
  );
}

function Bucket({ bucket: { key, count, items } }: { bucket: BankAging['buckets'][number] }) {
  const { shown, end } = useInfiniteScroll(items.length);
  return (
    <PageCard
      title={
        <Group gap="xs" component="span">
          <IconClock
            size={18}
            stroke={1.6}
            color={`var(--mantine-color-${BUCKET_COLORS[key] ?? 'orange'}-text)`}
          />
          {BANK_AGING_BUCKET_LABELS[key] ?? key}
        </Group>
      }
      end={<StatusBadge status="warning" label={String(count)} />}
    >
      {count === 0 ? (
        <EmptyState title="No items">No unreconciled lines in this bucket.</EmptyState>
      ) : (
        <DataTable
          rows={items.slice(0, shown)}
          minWidth={720}
          columns={[
            {
              head: 'Date',
              phone: [2, 'start'],
              cell: ({ txn_date, match_status }) => (
                <MarkedDay day={txn_date} color={lineColor(match_status)} />
              ),
              width: 140,
            },
            { head: 'Age', phone: [2, 'next'], cell: ({ age_days }) => `${age_days} days`, width: 110 },
            {
              head: 'Description',
              phone: [1, 'start'],
              cell: ({ description }) => (description ? <bdi>{description}</bdi> : '—'),
            },
            {
              head: 'Amount',
              phone: [1, 'end'],
              cell: ({ amount }) => <StatementAmount value={amount} />,
              end: true,
            },
          ]}
        />
      )}
      {end && <div ref={end} />}
    </PageCard>
  );
}
