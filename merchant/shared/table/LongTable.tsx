import { Box } from '@mantine/core';
import type { ComponentProps } from 'react';
import { useInfiniteScroll } from '../../../common/loading/useInfiniteScroll';
import { DataTable } from '../../../common/office/table/DataTable';
import { usePrinting } from '../../../common/office/usePrinting';

interface LongTableProps<Row extends object> extends ComponentProps<typeof DataTable<Row>> {
  /** In pixels. For tables with content below them: they then scroll in a box of their own. */
  maxHeight?: number;
}

/** A table with all records at once, which may be thousands. More rows are rendered on scroll. */
export function LongTable<Row extends object>({ rows, maxHeight, ...table }: LongTableProps<Row>) {
  const { shown, end } = useInfiniteScroll(rows.length);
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
