import { Text } from '@mantine/core';
import { useInventoryText } from './useInventoryText';

interface ItemCellProps {
  code: string;
  nameBn: string | null | undefined;
  nameEn: string | null | undefined;
}

/** An item in a table: its code, and its name below. */
export function ItemCell({ code, nameBn, nameEn }: ItemCellProps) {
  const { name } = useInventoryText();
  return (
    <div>
      <Text fw={600} size="sm">
        <bdi dir="ltr">{code}</bdi>
      </Text>
      <Text size="xs" c="dimmed">
        <bdi>{name(nameBn, nameEn)}</bdi>
      </Text>
    </div>
  );
}
