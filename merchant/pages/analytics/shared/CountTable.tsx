import { Table } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../common/office/Ltr';
import classes from './ReportTable.module.css';
import { ScrollBox } from './ScrollBox';

interface CountTableProps {
  /** Header of the first column. */
  head: string;
  counts: readonly (readonly [name: string, count: number])[];
}

/** Counts with a bar for comparison. */
export function CountTable({ head, counts }: CountTableProps) {
  const { t } = useTranslation();
  const largest = Math.max(1, ...counts.map(([, count]) => count));
  return (
    <ScrollBox className={classes.long}>
      <Table className={classes.counts} fz="xs" verticalSpacing={5} withRowBorders={false}>
        <Table.Thead>
          <Table.Tr c="dimmed">
            <Table.Th fw={500}>{head}</Table.Th>
            <Table.Th fw={500} ta="end">
              {t('analytics.count')}
            </Table.Th>
          </Table.Tr>
        </Table.Thead>
        <Table.Tbody>
          {counts.map(([name, count]) => (
            <Table.Tr key={name}>
              <Table.Td>
                <div className={classes.bar} style={{ width: `${(count / largest) * 100}%` }} />
                <span>{name || '—'}</span>
              </Table.Td>
              <Table.Td ta="end">
                <span>
                  <Ltr>{count}</Ltr>
                </span>
              </Table.Td>
            </Table.Tr>
          ))}
        </Table.Tbody>
      </Table>
    </ScrollBox>
  );
}
