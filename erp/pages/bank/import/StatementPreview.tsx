import { Alert, Select, SimpleGrid, Stack, Text, Title } from '@mantine/core';
import { Ltr } from '../../../../common/office/Ltr';
import { DataTable } from '../../../../common/office/table/DataTable';
import { STATEMENT_COLUMN_TARGETS, type StatementImportPreview } from '../../../api/treasury/bank';
import { EmptyState } from '../../../shared/EmptyState';
import { StatementAmount } from '../shared/statementLine';
import { type ColumnMapping, mappingOf } from './columnMapping';

const TARGETS = [
  { value: '', label: '— ignore —' },
  ...STATEMENT_COLUMN_TARGETS.map((target) => ({ value: target, label: target })),
];
/** Maximum number of invalid rows that are listed. */
const MAX_LISTED = 5;

interface StatementPreviewProps {
  preview: StatementImportPreview;
  mapping: ColumnMapping;
  onMap(mapping: ColumnMapping): void;
}

/** Preview of a file: its columns, the first rows to be imported, and the invalid ones. */
export function StatementPreview({ preview, mapping, onMap }: StatementPreviewProps) {
  const { headers, valid_count, bad_count, bad_rows, sample } = preview;
  const isChanged = mapping.join() !== mappingOf(preview).join();
  return (
    <Stack>
      <Title order={2} size="h3">
        Column mapping
      </Title>
      <SimpleGrid cols={{ base: 2, sm: 3, lg: 4 }}>
        {headers.map((header, index) => (
          <Select
            // biome-ignore lint/suspicious/noArrayIndexKey: a column is known by its place alone
            key={index}
            label={header || `Column ${index + 1}`}
            data={TARGETS}
            clearable
            value={mapping[index] ?? ''}
            onChange={(target) => onMap(mapping.with(index, (target ?? '') as ColumnMapping[number]))}
          />
        ))}
      </SimpleGrid>
      {isChanged && (
        <Text c="orange">
          The rows below are still read by the former mapping. Preview again to change them.
        </Text>
      )}
      <Text fw={600}>
        Valid: {valid_count} · Invalid: {bad_count}
      </Text>
      {bad_rows.length > 0 && (
        <Alert color="red" title="Invalid rows (sample)">
          {bad_rows.slice(0, MAX_LISTED).map(({ row, errors }) => (
            <div key={row}>
              Row {row}: {errors.join(', ')}
            </div>
          ))}
        </Alert>
      )}
      <DataTable
        empty={<EmptyState title="No valid rows">Adjust the column mapping or check the CSV.</EmptyState>}
        rows={sample}
        minWidth={720}
        columns={[
          { head: 'Date', phone: [2, 'start'], cell: ({ txn_date }) => <Ltr>{txn_date}</Ltr>, width: 120 },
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
          {
            head: 'Reference',
            phone: [2, 'next'],
            cell: ({ reference }) => (reference ? <bdi>{reference}</bdi> : '—'),
          },
        ]}
      />
    </Stack>
  );
}
