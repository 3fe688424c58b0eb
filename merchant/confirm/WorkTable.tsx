import { Card, Stack, Table } from '@mantine/core';
import type { UseQueryResult } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { errorText } from '../frame/errorText';
import { ListMessage } from '../shared/table/ListMessage';

interface WorkTableProps<Item> {
  query: UseQueryResult<Item[]>;
  columns: readonly string[];
  /** Below this the table scrolls sideways. */
  minWidth: number;
  row: (item: Item) => ReactNode;
  emptyText: string;
  /** Stands above the table, and goes with it when the list cannot be loaded. */
  above: ReactNode;
}

/** Things that wait for somebody, one in each row. */
export function WorkTable<Item>({ query, columns, minWidth, row, emptyText, above }: WorkTableProps<Item>) {
  const { t } = useTranslation();
  if (query.error) {
    return (
      <Card p={0}>
        <ListMessage kind="failed" text={errorText(query.error)} onRetry={query.refetch} />
      </Card>
    );
  }
  return (
    <Stack>
      {above}
      <Card p={0}>
        <Table.ScrollContainer minWidth={minWidth} type="native" tabIndex={0}>
          <Table striped highlightOnHover fz="sm" verticalSpacing="xs" horizontalSpacing="sm">
            <Table.Thead>
              <Table.Tr c="dimmed" fz="xs">
                {columns.map((column) => (
                  <Table.Th key={column} fw={500}>
                    {column}
                  </Table.Th>
                ))}
              </Table.Tr>
            </Table.Thead>
            <Table.Tbody>{query.data?.map(row)}</Table.Tbody>
          </Table>
        </Table.ScrollContainer>
        {query.isPending && <ListMessage kind="loading" text={t('common.loading')} />}
        {query.data?.length === 0 && <ListMessage kind="empty" text={emptyText} />}
      </Card>
    </Stack>
  );
}
