import type { DataColumn } from '../../../common/office/table/DataTable';
import { MoneyText } from '../MoneyText';
import { maxDecimals } from './decimals';

/** A column of amounts with aligned decimal points. Negative ones are shown with their minus. */
export function amountColumn<Row extends object>(
  head: string,
  rows: readonly Row[],
  amount: (row: Row) => string | null | undefined,
  phone?: DataColumn<Row>['phone'],
  suffix = '',
): DataColumn<Row> {
  const decimals = maxDecimals(rows, (row) => amount(row) ?? '');
  return {
    head,
    end: true,
    ...(phone && { phone }),
    cell: (row) => <MoneyText value={amount(row)} decimals={decimals} suffix={suffix} />,
  };
}
