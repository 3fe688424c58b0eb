import { Button, Group, Skeleton, Text } from '@mantine/core';
import { Ltr } from '../../../../common/office/Ltr';
import { DataTable } from '../../../../common/office/table/DataTable';
import { useDialogFor } from '../../../../common/office/useDialogFor';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import type { ExpenseLine } from '../../../api/purchases/expenses';
import { MoneyText } from '../../../shared/MoneyText';
import { EditLine } from './EditLine';
import classes from './report.module.css';

interface ExpenseLinesProps {
  reportId: number;
  lines: readonly ExpenseLine[];
  canEdit: boolean;
  /** A receipt is being read: its line will appear below the others. */
  isReading: boolean;
}

export function ExpenseLines({ reportId, lines, canEdit, isReading }: ExpenseLinesProps) {
  const isPhone = useScreenUpTo('phone');
  const editing = useDialogFor(lines);
  const edit = (line: ExpenseLine) =>
    canEdit && (
      <Button size="xs" aria-label={`এডিট #${line.line_no}`} onClick={() => editing.open(line)}>
        এডিট
      </Button>
    );
  return (
    <>
      {lines.length > 0 &&
        (isPhone ? (
          <ol className={classes.lines}>
            {lines.map((line) => (
              <li key={line.id}>
                <span>{line.line_no}</span>
                <div>
                  <b dir="auto">{line.merchant || '—'}</b>
                  <Text size="xs" c="dimmed">
                    <Ltr>
                      {line.expense_date} · {line.category_code}
                    </Ltr>
                  </Text>
                  {line.description && (
                    <Text size="xs" c="dimmed" dir="auto">
                      {line.description}
                    </Text>
                  )}
                </div>
                <div className={classes.end}>
                  <b>
                    <MoneyText value={line.amount} />
                  </b>
                  {edit(line)}
                </div>
              </li>
            ))}
          </ol>
        ) : (
          <DataTable
            minWidth={680}
            rows={lines}
            columns={[
              { head: '#', width: 40, cell: ({ line_no }) => line_no },
              { head: 'তারিখ', width: 110, cell: ({ expense_date }) => <Ltr>{expense_date}</Ltr> },
              { head: 'মার্চেন্ট', cell: ({ merchant }) => <b dir="auto">{merchant || '—'}</b> },
              { head: 'ক্যাটাগরি', cell: ({ category_code }) => <Text size="xs">{category_code}</Text> },
              { head: 'পরিমাণ', end: true, cell: ({ amount }) => <MoneyText value={amount} /> },
              { head: 'বিবরণ', cell: ({ description }) => <span dir="auto">{description || '—'}</span> },
              { head: '', end: true, cell: edit },
            ]}
          />
        ))}
      {isReading && (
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
