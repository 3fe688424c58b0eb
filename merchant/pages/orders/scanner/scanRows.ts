import { SCAN_STATUS_OPTIONS, type ScanResult } from '../../../api/orders/shipments';

export type ScanStatus = (typeof SCAN_STATUS_OPTIONS)[number];

/** A parcel that is about to change its status, or has done so. */
export interface ScanRow {
  key: number;
  awb_no: string;
  status: ScanStatus;
  /** What came of it, until somebody changes the row. */
  outcome?: 'done' | 'unknown' | undefined;
}

let lastKey = 0;
export const newScanRow = (fields: Partial<Omit<ScanRow, 'key'>> = {}): ScanRow => ({
  key: ++lastKey,
  awb_no: '',
  status: SCAN_STATUS_OPTIONS[0],
  ...fields,
});

/** The next parcel mostly takes the same way as the last one. */
export const withNextRow = (rows: readonly ScanRow[]): ScanRow[] => [
  ...rows,
  newScanRow({ status: rows.at(-1)?.status }),
];

/** A row that was changed is sent again. */
export const changeRow = (rows: readonly ScanRow[], key: number, fields: Partial<ScanRow>): ScanRow[] =>
  rows.map((row) => (row.key === key ? { ...row, ...fields, outcome: undefined } : row));

/**
 * Rows that are still to be sent. One that went through is not: its parcel may have come further since, and would be set
 * back.
 */
export const openRows = (rows: readonly ScanRow[]) =>
  rows.filter(({ awb_no, outcome }) => awb_no.trim() !== '' && outcome !== 'done');

export const scansOf = (rows: readonly ScanRow[]) =>
  rows.map(({ awb_no, status }) => ({ awb_no: awb_no.trim(), status }));

const plain = (awb_no: string) => awb_no.trim().toUpperCase();

/** Notes at each row that was sent what came of it, unless somebody has changed it meanwhile. */
export function noteOutcome(
  rows: readonly ScanRow[],
  sent: readonly ScanRow[],
  results: readonly ScanResult[],
): ScanRow[] {
  const known = new Set(results.filter((one) => one.shipment_id !== null).map((one) => plain(one.awb_no)));
  const asSent = new Set(sent);
  return rows.map((row) =>
    asSent.has(row) ? { ...row, outcome: known.has(plain(row.awb_no)) ? 'done' : 'unknown' } : row,
  );
}

/**
 * Takes in a parcel that the camera has read: into the first empty row, else below the others with the status of the
 * last. One that still waits there was only held up twice.
 */
export function addScanned(rows: readonly ScanRow[], awb_no: string): ScanRow[] {
  if (openRows(rows).some((row) => row.awb_no.trim() === awb_no)) return [...rows];
  const empty = rows.find((row) => !row.awb_no.trim());
  if (empty) return changeRow(rows, empty.key, { awb_no });
  return [...rows, newScanRow({ awb_no, status: rows.at(-1)?.status })];
}
