import { Stack } from '@mantine/core';
import { OpeningStockImport } from './OpeningStockImport';
import { StockInForm } from './StockInForm';
import type { useStockIn } from './useStockIn';

export function AddStockTab({ goods }: { goods: ReturnType<typeof useStockIn> }) {
  return (
    <Stack maw={720}>
      <StockInForm {...goods} />
      <OpeningStockImport />
    </Stack>
  );
}
