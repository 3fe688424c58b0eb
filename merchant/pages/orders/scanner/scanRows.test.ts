import { expect, test } from 'vitest';
import type { ScanResult } from '../../../api/orders/shipments';
import { addScannedParcel, applyResults, changeRow, newScanRow, pendingRows, toScans } from './scanRows';

const toSend = (rows: Parameters<typeof pendingRows>[0]) => toScans(pendingRows(rows));

test('sends all rows with a number, including duplicates', () => {
  const rows = [
    newScanRow({ awb_no: ' SF-1 ' }),
    newScanRow({ awb_no: '  ' }),
    newScanRow({ awb_no: 'SF-1' }),
  ];
  expect(toSend(rows)).toEqual([
    { awb_no: 'SF-1', status: 'picked' },
    { awb_no: 'SF-1', status: 'picked' },
  ]);
});

test('sends successful rows again only after a change, but unknown numbers always', () => {
  const sent = [
    newScanRow({ awb_no: ' sf-1' }),
    newScanRow({ awb_no: 'XX-1' }),
    newScanRow({ awb_no: 'SF-2' }),
  ];
  const [first, , last] = sent as [(typeof sent)[0], (typeof sent)[0], (typeof sent)[0]];
  const results = [
    { awb_no: 'SF-1', shipment_id: 1 },
    { awb_no: 'XX-1', shipment_id: null },
    { awb_no: 'SF-2', shipment_id: 2 },
  ] as ScanResult[];
  // Before the response arrives, the last row is changed, and another parcel is scanned.
  const now = [...changeRow(sent, last.key, { status: 'hold' }), newScanRow({ awb_no: 'SF-3' })];
  const noted = applyResults(now, sent, results);
  expect(noted.map(({ outcome }) => outcome)).toEqual(['done', 'unknown', undefined, undefined]);
  expect(toSend(noted)).toEqual([
    { awb_no: 'XX-1', status: 'picked' },
    { awb_no: 'SF-2', status: 'hold' },
    { awb_no: 'SF-3', status: 'picked' },
  ]);
  expect(toSend(changeRow(noted, first.key, { status: 'delivered' }))[0]).toEqual({
    awb_no: 'sf-1',
    status: 'delivered',
  });
});

test('camera scans fill the empty rows, then add new ones without duplicates', () => {
  let rows = [newScanRow({ awb_no: 'SF-1' }), newScanRow({ status: 'hold' })];
  for (const code of ['SF-2', 'SF-1', 'SF-3', 'SF-3']) rows = addScannedParcel(rows, code);
  expect(toSend(rows)).toEqual([
    { awb_no: 'SF-1', status: 'picked' },
    { awb_no: 'SF-2', status: 'hold' },
    { awb_no: 'SF-3', status: 'hold' },
  ]);
  expect(new Set(rows.map(({ key }) => key)).size).toBe(3);
});
