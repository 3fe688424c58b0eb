import type { DataColumn } from '../../../common/office/table/DataTable';
import { MoneyText } from '../MoneyText';
import { longestFraction } from './decimals';

/** A column of amounts: their points stand below each other, and what is below zero says so. */
export function amountColumn<Row extends object>(
  head: string,
  rows: readonly Row[],
  amount: (row: Row) => string | null | undefined,
): DataColumn<Row> {
  const decimals = longestFraction(rows, (row) => amount(row) ?? '');
  return {
    head,
    end: true,
    cell: (row) => <MoneyText value={amount(row)} decimals={decimals} showSign={Number(amount(row)) < 0} />,
  };
}
