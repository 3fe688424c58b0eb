import { Stack } from '@mantine/core';
import { OpeningStockImport } from './OpeningStockImport';
import { StockInForm } from './StockInForm';
import type { useOpeningStock } from './useOpeningStock';
import type { useStockIn } from './useStockIn';

interface AddStockTabProps {
  stockInForm: ReturnType<typeof useStockIn>;
  openingStock: ReturnType<typeof useOpeningStock>;
}

export function AddStockTab({ stockInForm, openingStock }: AddStockTabProps) {
  return (
    <Stack maw={720}>
      <StockInForm form={stockInForm} />
      <OpeningStockImport {...openingStock} />
    </Stack>
  );
}
