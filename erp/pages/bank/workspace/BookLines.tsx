import { Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { bankQueries } from '../../../api/treasury/bank';
import { EmptyState } from '../../../shared/EmptyState';
import { MoneyText } from '../../../shared/MoneyText';
import classes from './workspace.module.css';

const SHOWN = 50;

/** Postings that no statement line is matched with yet. */
export function BookLines({ accountId }: { accountId: number }) {
  const open = useQuery(bankQueries.unmatchedJournalLines(accountId));
  return (
    <PageCard title={`Unmatched Book Lines (${open.data?.count ?? 0})`}>
      <Text size="xs" c="dimmed" mb="xs">
        Posted journal lines on this account that are not yet matched.
      </Text>
      <Loaded query={open} failedTitle="Failed to load journal lines">
        {({ lines }) => (
          <DataTable
            empty={
              <EmptyState title="No unmatched journal lines">
                All posted bank lines are currently matched.
              </EmptyState>
            }
            rows={lines.slice(0, SHOWN)}
            minWidth={380}
            dense
            columns={[
              {
                head: 'Date',
                phone: [2, 'start'],
                cell: ({ entry_date }) => <span className={classes.day}>{entry_date}</span>,
                width: 84,
              },
              {
                head: 'Doc',
                phone: [2, 'next'],
                cell: (one) => <span className={classes.day}>{one.doc_no ?? one.journal_entry_id}</span>,
              },
              { head: 'Source', phone: [2, 'end'], cell: ({ source_type }) => source_type },
              {
                head: 'Amount',
                phone: [1, 'end'],
                cell: ({ signed_amount }) => <MoneyText value={signed_amount} showSign decimals={2} />,
                end: true,
              },
              {
                head: 'Memo',
                phone: [1, 'start'],
                cell: ({ memo }) => (
                  <Text size="xs" lineClamp={2} dir="auto">
                    {memo ?? '—'}
                  </Text>
                ),
              },
            ]}
          />
        )}
      </Loaded>
    </PageCard>
  );
}
