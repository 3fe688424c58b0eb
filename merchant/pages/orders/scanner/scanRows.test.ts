import { expect, test } from 'vitest';
import { addScanned, filledScans, newScanRow } from './scanRows';

test('rows are sent as they stand, without those that hold no number', () => {
  const rows = [
    newScanRow({ awb_no: ' SF-1 ' }),
    newScanRow({ awb_no: '  ' }),
    newScanRow({ awb_no: 'SF-1' }),
  ];
  expect(filledScans(rows)).toEqual([
    { awb_no: 'SF-1', status: 'picked' },
    { awb_no: 'SF-1', status: 'picked' },
  ]);
});

test('what the camera reads fills the empty rows and then goes on below', () => {
  let rows = [newScanRow({ awb_no: 'SF-1' }), newScanRow({ status: 'hold' })];
  for (const code of ['SF-2', 'SF-1', 'SF-3', 'SF-3']) rows = addScanned(rows, code);
  expect(filledScans(rows)).toEqual([
    { awb_no: 'SF-1', status: 'picked' },
    { awb_no: 'SF-2', status: 'hold' },
    { awb_no: 'SF-3', status: 'hold' },
  ]);
  expect(new Set(rows.map(({ key }) => key)).size).toBe(3);
});
