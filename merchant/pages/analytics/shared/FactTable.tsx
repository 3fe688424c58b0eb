import { Table } from '@mantine/core';
import type { ReactNode } from 'react';
import classes from './ReportTable.module.css';

type Fact = readonly [label: string, value: ReactNode];

interface FactTableProps {
  /** The same number of facts in each row, one or two. */
  rows: readonly (readonly Fact[])[];
}

/** Pairs of names and values in a table without a header. */
export const FactTable = ({ rows }: FactTableProps) => (
  <Table className={classes.facts} fz="xs" verticalSpacing={5}>
    <Table.Tbody>
      {rows.map((facts) => (
        <Table.Tr key={facts[0]?.[0]}>
          {facts.flatMap(([label, value], index) => [
            // biome-ignore lint/suspicious/noArrayIndexKey: empty cells have no label
            <Table.Td key={`${index} name`} c="dimmed">
              {label}
            </Table.Td>,
            // biome-ignore lint/suspicious/noArrayIndexKey: empty cells have no label
            <Table.Td key={index}>{value}</Table.Td>,
          ])}
        </Table.Tr>
      ))}
    </Table.Tbody>
  </Table>
);
