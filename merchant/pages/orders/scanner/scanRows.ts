import { SCAN_STATUS_OPTIONS } from '../../../api/orders/shipments';

export type ScanStatus = (typeof SCAN_STATUS_OPTIONS)[number];

/** A parcel that is about to change its status. */
export interface ScanRow {
  key: number;
  awb_no: string;
  status: ScanStatus;
}

let lastKey = 0;
export const newScanRow = (fields: Partial<Omit<ScanRow, 'key'>> = {}): ScanRow => ({
  key: ++lastKey,
  awb_no: '',
  status: SCAN_STATUS_OPTIONS[0],
  ...fields,
});

/** What is sent: rows without a number are still to be filled. */
export const filledScans = (rows: readonly ScanRow[]) =>
  rows.flatMap(({ awb_no, status }) => (awb_no.trim() ? { awb_no: awb_no.trim(), status } : []));

/**
 * Takes in a parcel that the camera has read: into the first empty row, else below the others with the status of the
 * last. One that is there already was only held up twice.
 */
export function addScanned(rows: readonly ScanRow[], awb_no: string): ScanRow[] {
  if (rows.some((row) => row.awb_no.trim() === awb_no)) return [...rows];
  const empty = rows.find((row) => !row.awb_no.trim());
  if (empty) return rows.map((row) => (row === empty ? { ...row, awb_no } : row));
  return [...rows, newScanRow({ awb_no, status: rows.at(-1)?.status })];
}
