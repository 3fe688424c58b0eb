import { Box } from '@mantine/core';
import type { ComponentProps } from 'react';
import { useShownInSteps } from '../../../common/loading/useShownInSteps';
import { DataTable } from '../../../common/office/table/DataTable';
import { usePrinting } from '../../../common/office/usePrinting';

interface LongTableProps<Row extends object> extends ComponentProps<typeof DataTable<Row>> {
  /** In pixels, where something follows below: the table then scrolls in a box of its own. */
  maxHeight?: number;
}

/** A table of all that the service knows, which may be thousands of rows: more are drawn as one scrolls down. */
export function LongTable<Row extends object>({ rows, maxHeight, ...table }: LongTableProps<Row>) {
  const { shown, end } = useShownInSteps(rows.length);
  const isPrinting = usePrinting();
  const content = (
    <>
      <DataTable rows={isPrinting ? rows : rows.slice(0, shown)} {...table} />
      {end && <div ref={end} />}
    </>
  );
  if (!maxHeight) return content;
  return (
    <Box mah={maxHeight} tabIndex={0} style={{ overflowY: 'auto' }}>
      {content}
    </Box>
  );
}
