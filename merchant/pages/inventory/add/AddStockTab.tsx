import { Stack } from '@mantine/core';
import { OpeningStockImport } from './OpeningStockImport';
import { StockInForm, type TypedGoods } from './StockInForm';

interface AddStockTabProps {
  typed: TypedGoods;
  onTyped: (typed: TypedGoods) => void;
}

export function AddStockTab({ typed, onTyped }: AddStockTabProps) {
  return (
    <Stack maw={720}>
      <StockInForm typed={typed} onTyped={onTyped} />
      <OpeningStockImport />
    </Stack>
  );
}
