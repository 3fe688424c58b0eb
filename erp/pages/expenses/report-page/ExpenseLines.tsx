import { Button, Group, Skeleton, Text } from '@mantine/core';
import { Ltr } from '../../../../common/office/Ltr';
import { DataTable } from '../../../../common/office/table/DataTable';
import { useDialogFor } from '../../../../common/office/useDialogFor';
import type { ExpenseLine } from '../../../api/purchases/expenses';
import { MoneyText } from '../../../shared/MoneyText';
import { EditLine } from './EditLine';

interface ExpenseLinesProps {
  reportId: number;
  lines: readonly ExpenseLine[];
  canEdit: boolean;
  /** A receipt is being read: its line will appear below the others. */
  isUploading: boolean;
}

export function ExpenseLines({ reportId, lines, canEdit, isUploading }: ExpenseLinesProps) {
  const editing = useDialogFor(lines);
  const edit = (line: ExpenseLine) =>
    canEdit && (
      <Button size="xs" aria-label={`এডিট #${line.line_no}`} onClick={() => editing.open(line)}>
        এডিট
      </Button>
    );
  return (
    <>
      {lines.length > 0 && (
        <DataTable
          minWidth={680}
          rows={lines}
          columns={[
            { head: '#', phone: [2, 'start', 'named'], width: 40, cell: ({ line_no }) => line_no },
            {
              head: 'তারিখ',
              phone: [2, 'next'],
              width: 110,
              cell: ({ expense_date }) => <Ltr>{expense_date}</Ltr>,
            },
            {
              head: 'মার্চেন্ট',
              phone: [1, 'start'],
              cell: ({ merchant }) => <b dir="auto">{merchant || '—'}</b>,
            },
            {
              head: 'ক্যাটাগরি',
              phone: [2, 'end'],
              cell: ({ category_code }) => <Text size="xs">{category_code}</Text>,
            },
            {
              head: 'পরিমাণ',
              phone: [1, 'end'],
              end: true,
              cell: ({ amount }) => <MoneyText value={amount} />,
            },
            {
              head: 'বিবরণ',
              phone: [3, 'start'],
              cell: ({ description }) => (description ? <span dir="auto">{description}</span> : '—'),
            },
            { head: '', phone: [3, 'end'], end: true, cell: edit },
          ]}
        />
      )}
      {isUploading && (
        <Group py="sm" px="sm" justify="space-between" role="status" aria-label="OCR">
          <Skeleton h={14} w="45%" />
          <Skeleton h={14} w={72} />
        </Group>
      )}
      {editing.row && (
        <EditLine
          key={editing.key}
          reportId={reportId}
          line={editing.row}
          opened={editing.opened}
          onClose={editing.onClose}
        />
      )}
    </>
  );
}
