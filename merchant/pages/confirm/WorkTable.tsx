import { Card, Stack } from '@mantine/core';
import type { UseQueryResult } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { failureText } from '../../../common/failures/failureText';
import { type DataColumn, DataTable } from '../../../common/office/table/DataTable';
import { ListMessage } from '../../../common/office/table/ListMessage';

interface WorkTableProps<Item> {
  query: UseQueryResult<Item[]>;
  columns: readonly DataColumn<Item>[];
  minWidth: number;
  emptyText: string;
  /** Shown above the table. Hidden if the list can't be loaded. */
  above?: ReactNode;
  /** Error of the last action in a row. */
  failure?: unknown;
}

/** Table of work items, one in each row. */
export function WorkTable<Item extends object>({
  query,
  emptyText,
  above,
  failure,
  ...table
}: WorkTableProps<Item>) {
  const { t } = useTranslation();
  if (query.error) {
    return (
      <Card p={0}>
        <ListMessage kind="failed" text={failureText(query.error)} onRetry={query.refetch} />
      </Card>
    );
  }
  return (
    <Stack>
      {above}
      <Card py={0} px={{ base: 'md', sm: 0 }} data-rows>
        <DataTable highlightOnHover verticalSpacing="xs" rows={query.data ?? []} {...table} />
        {query.isPending && <ListMessage kind="loading" text={t('common.loading')} />}
        {query.data?.length === 0 && <ListMessage kind="empty" text={emptyText} />}
      </Card>
      <FailureAlert error={failure} />
    </Stack>
  );
}
