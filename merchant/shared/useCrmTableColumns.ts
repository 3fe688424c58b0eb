import type { TableColumnDef } from '../../common/office/table/columnLayout';
import { useTableColumnLayout } from '../../common/office/table/useTableColumnLayout';

/** The kit's column layout under the names that the CRM gives it in the browser's storage. */
export const useCrmTableColumns = <Column extends TableColumnDef>(
  tableId: string,
  columns: readonly Column[],
  { pinLast }: { pinLast?: readonly string[] } = {},
) =>
  useTableColumnLayout(`brimvale.crm.table_columns.${tableId}`, columns, {
    legacyKey: `brimvale.crm.orders_hidden_columns.${tableId}`,
    pinLast,
  });
