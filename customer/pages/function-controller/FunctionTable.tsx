import { Table, Text } from '@mantine/core';
import type { ReactNode } from 'react';

interface FunctionTableProps {
  /** Shown if there are no rows. */
  empty: string;
  /** Headings and widths of the columns. */
  columns: [heading: string, width: string][];
  rows: ReactNode[];
}

export function FunctionTable({ empty, columns, rows }: FunctionTableProps) {
  if (rows.length === 0) {
    return (
      <Text size="sm" c="dimmed">
        {empty}
      </Text>
    );
  }
  return (
    <Table.ScrollContainer minWidth={640} type="native">
      <Table striped highlightOnHover layout="fixed">
        <Table.Thead>
          <Table.Tr>
            {columns.map(([heading, width]) => (
              <Table.Th key={heading} w={width}>
                {heading}
              </Table.Th>
            ))}
          </Table.Tr>
        </Table.Thead>
        <Table.Tbody>{rows}</Table.Tbody>
      </Table>
    </Table.ScrollContainer>
  );
}

export const FeatureKey = ({ children }: { children: string }) => (
  <Text size="xs" c="dimmed" ff="monospace" style={{ overflowWrap: 'anywhere' }}>
    {children}
  </Text>
);
