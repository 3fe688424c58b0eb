import { Button, Card, Group, Text, Title } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import type { ReactNode } from 'react';
import { ListTable } from '../../../../common/office/table/ListTable';
import type { ListColumn } from '../../../../common/office/table/list';
import { useColumns } from '../../../../common/office/table/useColumns';
import { useListAddress } from '../../../../common/office/table/useListAddress';
import type { ReadyQuery } from '../../../../common/office/table/usePagedList';
import { useWholeList } from '../../../../common/office/table/useWholeList';
import { MainActions } from '../../../shared/MainActions';
import { PLAIN_LIST } from '../../../shared/plainList';

interface ExpenseListProps<Row> {
  name: string;
  title: string;
  query: ReadyQuery<Row[]>;
  columns: ListColumn<Row>[];
  /** Filters the rows. Has to be a constant outside of the component. */
  choose?: (rows: readonly Row[]) => readonly Row[];
  rowName(row: Row): string;
  texts: { empty: string; hint?: string; failed: string; many: string };
  /** The button for adding a row. */
  add?: { text: string; onClick(): void };
  onOpen?: (row: Row) => void;
  children?: ReactNode;
}

/** One of the page's four lists, with its heading. */
export function ExpenseList<Row extends { id: number }>(props: ExpenseListProps<Row>) {
  const { name, title, query, columns, choose, rowName, texts, add, onOpen, children } = props;
  const address = useListAddress(PLAIN_LIST);
  const list = useWholeList(address, query, choose);
  const button = add && (
    <Button variant="filled" leftSection={<IconPlus size={16} stroke={1.6} />} onClick={add.onClick}>
      {add.text}
    </Button>
  );
  return (
    <>
      <Card padding={0} component="section" aria-label={title}>
        <Group justify="space-between" p="md" mih={68}>
          <Title order={2} size="h3">
            {title}
          </Title>
          {button && <MainActions>{button}</MainActions>}
        </Group>
        <ListTable
          list={list}
          columns={useColumns(name, columns)}
          rowName={rowName}
          texts={texts}
          emptyAction={texts.hint && <Text c="dimmed">{texts.hint}</Text>}
          {...(onOpen && { onOpen })}
        />
      </Card>
      {children}
    </>
  );
}
