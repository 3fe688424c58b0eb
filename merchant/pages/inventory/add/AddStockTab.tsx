import { Stack } from '@mantine/core';
import { OpeningStockImport } from './OpeningStockImport';
import { StockInForm } from './StockInForm';
import type { useOpeningStock } from './useOpeningStock';
import type { useStockIn } from './useStockIn';

interface AddStockTabProps {
  goods: ReturnType<typeof useStockIn>;
  opening: ReturnType<typeof useOpeningStock>;
}

export function AddStockTab({ goods, opening }: AddStockTabProps) {
  return (
    <Stack maw={720}>
      <StockInForm form={goods} />
      <OpeningStockImport {...opening} />
    </Stack>
  );
}
