import { Text } from '@mantine/core';
import type { ReactNode } from 'react';
import type { ItemNames, StockItem } from '../../../api/stock/inventory';
import { itemCode } from './itemCode';
import { useInventoryText } from './useInventoryText';

interface ItemLineProps {
  item: StockItem & ItemNames;
  /** Shown below the name, such as the current stock. */
  children?: ReactNode;
}

/** Header of an item's dialog: code, name and current stock. */
export function ItemLine({ item, children }: ItemLineProps) {
  const { name } = useInventoryText();
  const itemName = name(item.product_name_bn, item.product_name_en);
  return (
    <div>
      <Text fw={600}>
        <bdi dir="ltr">{itemCode(item)}</bdi>
        {itemName && (
          <>
            {' — '}
            <bdi>{itemName}</bdi>
          </>
        )}
      </Text>
      {children && (
        <Text size="sm" c="dimmed">
          {children}
        </Text>
      )}
    </div>
  );
}
