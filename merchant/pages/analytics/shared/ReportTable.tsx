import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import classes from './ReportTable.module.css';
import { ScrollBox } from './ScrollBox';

interface ReportTableProps<Row> {
  columns: readonly DataColumn<Row>[];
  rows: readonly Row[];
  minWidth: number;
}

/** Compact, scrollable table of a report. Keeps the service's order. */
export const ReportTable = <Row extends object>(props: ReportTableProps<Row>) => (
  <ScrollBox className={classes.long}>
    <DataTable {...props} striped={false} fz="xs" verticalSpacing={5} className={classes.table} />
  </ScrollBox>
);
