import { Button, Text } from '@mantine/core';
import type { UseQueryResult } from '@tanstack/react-query';
import type { ComponentProps } from 'react';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageCard } from '../../../common/office/PageCard';
import { LongTable } from './LongTable';

/** The id of the open row, and how to open another one. */
export interface OpenRow {
  openId: number | null;
  onOpen: (id: number) => void;
}

interface OpenableListProps<Row extends { id: number }>
  extends OpenRow,
    Omit<ComponentProps<typeof LongTable<Row>>, 'rows'> {
  title: string;
  hint?: string;
  query: UseQueryResult<Row[]>;
  openText: string;
}

/** A card with a list. Each row has a button that shows its details elsewhere on the page. */
export function OpenableList<Row extends { id: number }>(props: OpenableListProps<Row>) {
  const { title, hint, query, openText, openId, onOpen, columns, ...table } = props;
  const button = ({ id }: Row) => (
    <Button size="compact-sm" variant={id === openId ? 'light' : 'default'} onClick={() => onOpen(id)}>
      {openText}
    </Button>
  );
  return (
    <PageCard title={title}>
      {hint && (
        <Text size="sm" c="dimmed" mb="sm">
          {hint}
        </Text>
      )}
      <Loaded query={query}>
        {(rows) => (
          <LongTable
            {...table}
            rows={rows}
            columns={[...columns, { head: '', end: true, pinned: true, phone: [3, 'end'], cell: button }]}
          />
        )}
      </Loaded>
    </PageCard>
  );
}
