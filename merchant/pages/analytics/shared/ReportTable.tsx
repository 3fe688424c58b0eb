import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import classes from './ReportTable.module.css';
import { ScrollBox } from './ScrollBox';

interface ReportTableProps<Row> {
  columns: readonly DataColumn<Row>[];
  rows: readonly Row[];
  minWidth: number;
}

/** The rows of a report, in the order of the service, close together and without stripes. Many of them scroll. */
export const ReportTable = <Row extends object>(props: ReportTableProps<Row>) => (
  <ScrollBox className={classes.long}>
    <DataTable {...props} striped={false} fz="xs" verticalSpacing={5} className={classes.table} />
  </ScrollBox>
);
