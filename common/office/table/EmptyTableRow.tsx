import { Table, Text } from '@mantine/core';

/** Says in place of a table's rows that there are none. */
export function EmptyTableRow({ colSpan, label }: { colSpan: number; label: string }) {
  return (
    <Table.Tr>
      <Table.Td colSpan={colSpan}>
        <Text size="sm" c="dimmed" ta="center" py="md">
          {label}
        </Text>
      </Table.Td>
    </Table.Tr>
  );
}
