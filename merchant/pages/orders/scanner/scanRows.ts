import { SCAN_STATUS_OPTIONS, type ScanResult } from '../../../api/orders/shipments';

export type ScanStatus = (typeof SCAN_STATUS_OPTIONS)[number];

/** A scanned parcel with its new status. */
export interface ScanRow {
  key: number;
  awb_no: string;
  status: ScanStatus;
  /** Result of the last request, until the row is changed. */
  outcome?: 'done' | 'unknown' | undefined;
}

let lastKey = 0;
export const newScanRow = (fields: Partial<Omit<ScanRow, 'key'>> = {}): ScanRow => ({
  key: ++lastKey,
  awb_no: '',
  status: SCAN_STATUS_OPTIONS[0],
  ...fields,
});

/** The new row has the status of the last one, as it is mostly the same. */
export const appendRow = (rows: readonly ScanRow[]): ScanRow[] => [
  ...rows,
  newScanRow({ status: rows.at(-1)?.status }),
];

/** Clears the result, so that a changed row is sent again. */
export const changeRow = (rows: readonly ScanRow[], key: number, fields: Partial<ScanRow>): ScanRow[] =>
  rows.map((row) => (row.key === key ? { ...row, ...fields, outcome: undefined } : row));

/** Rows that are not processed yet. Sending the others again could reset parcels that have moved on since. */
export const pendingRows = (rows: readonly ScanRow[]) =>
  rows.filter(({ awb_no, outcome }) => awb_no.trim() !== '' && outcome !== 'done');

export const toScans = (rows: readonly ScanRow[]) =>
  rows.map(({ awb_no, status }) => ({ awb_no: awb_no.trim(), status }));

const normalizeAwb = (awb_no: string) => awb_no.trim().toUpperCase();

/** Stores the result in each row that was sent, unless the row was changed meanwhile. */
export function applyResults(
  rows: readonly ScanRow[],
  sent: readonly ScanRow[],
  results: readonly ScanResult[],
): ScanRow[] {
  const knownNumbers = new Set(
    results.filter((one) => one.shipment_id !== null).map((one) => normalizeAwb(one.awb_no)),
  );
  const sentRows = new Set(sent);
  return rows.map((row) =>
    sentRows.has(row)
      ? { ...row, outcome: knownNumbers.has(normalizeAwb(row.awb_no)) ? 'done' : 'unknown' }
      : row,
  );
}

/**
 * Adds a parcel that the camera has read: in the first empty row, else in a new one with the status of the last.
 * Ignores a number that is already in a pending row, as the camera may read it twice.
 */
export function addScannedParcel(rows: readonly ScanRow[], awb_no: string): ScanRow[] {
  if (pendingRows(rows).some((row) => row.awb_no.trim() === awb_no)) return [...rows];
  const empty = rows.find((row) => !row.awb_no.trim());
  if (empty) return changeRow(rows, empty.key, { awb_no });
  return [...rows, newScanRow({ awb_no, status: rows.at(-1)?.status })];
}
