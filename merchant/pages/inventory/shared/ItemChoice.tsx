import { Text } from '@mantine/core';
import { type ComponentProps, useState } from 'react';
import type { PickedItem } from './codeMatches';
import { InventoryProductPicker } from './InventoryProductPicker';

interface ItemChoiceProps extends ComponentProps<typeof InventoryProductPicker> {
  item: PickedItem | null;
}

/** The item of a line. Items of existing lines can't be replaced, only removed with their line. */
export function ItemChoice({ item, ...picker }: ItemChoiceProps) {
  const [wasThere] = useState(item !== null);
  if (!wasThere || !item) return <InventoryProductPicker {...picker} />;
  return (
    <Text fw={600}>
      <bdi dir="ltr">{item.label}</bdi>
    </Text>
  );
}
