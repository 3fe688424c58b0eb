import { newId } from '../../../../common/values/newId';
import type { AccountRemap, FiscalPosition, TaxRemap } from '../../../api/treasury/tax';

/** A row of the form: `from` is replaced by `to`. */
export interface RemapRow {
  key: string;
  from: number | null;
  to: number | null;
}

export const emptyRow = (key: string = newId()): RemapRow => ({ key, from: null, to: null });

/** The keys are the same after each refetch, or the rows would seem to be changed by another user. */
const rowsOf = (pairs: readonly (readonly [number, number])[]): RemapRow[] =>
  pairs.length > 0
    ? pairs.map(([from, to], index) => ({ ...emptyRow(`stored ${index}`), from, to }))
    : [emptyRow('first')];

export const taxRows = (position: FiscalPosition | null) =>
  rowsOf((position?.tax_maps ?? []).map((map) => [map.from_tax_code_id, map.to_tax_code_id]));
export const accountRows = (position: FiscalPosition | null) =>
  rowsOf((position?.account_maps ?? []).map((map) => [map.from_account_id, map.to_account_id]));

/** Ignores incomplete rows. */
const completePairs = (rows: readonly RemapRow[]) =>
  rows.flatMap(({ from, to }) => (from !== null && to !== null ? [{ from, to }] : []));

export const taxRemaps = (rows: readonly RemapRow[]): TaxRemap[] =>
  completePairs(rows).map(({ from, to }) => ({ from_tax_code_id: from, to_tax_code_id: to }));
export const accountRemaps = (rows: readonly RemapRow[]): AccountRemap[] =>
  completePairs(rows).map(({ from, to }) => ({ from_account_id: from, to_account_id: to }));
