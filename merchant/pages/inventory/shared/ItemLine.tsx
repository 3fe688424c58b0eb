import { Text } from '@mantine/core';
import type { ReactNode } from 'react';
import type { ItemNames, StockItem } from '../../../api/stock/inventory';
import { itemCode } from './itemCode';
import { useInventoryText } from './useInventoryText';

interface ItemLineProps {
  item: StockItem & ItemNames;
  /** What is there, below the name. */
  children?: ReactNode;
}

/** Heads a dialog about one item: its code and name, and what is there of it. */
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
