import { Button, Group, Space } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { type FormEvent, type KeyboardEvent, useCallback, useEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { type ScanResult, shipmentChanges } from '../../../api/orders/shipments';
import { CameraButton } from '../../../shared/barcodes/CameraButton';
import { CameraBarcodeScanner } from '../../../shared/CameraBarcodeScanner';
import classes from './ScanForm.module.css';
import { ScanRowFields } from './ScanRowFields';
import {
  addScannedParcel,
  appendRow,
  applyResults,
  changeRow,
  newScanRow,
  pendingRows,
  type ScanRow,
  toScans,
} from './scanRows';

/** Form for the parcels' numbers, which are typed, or scanned by a barcode scanner or the camera. */
export function ScanForm({ onScanned }: { onScanned: (results: readonly ScanResult[] | null) => void }) {
  const { t } = useTranslation();
  const [rows, setRows] = useState(() => [newScanRow()]);
  const [usesCamera, { toggle }] = useDisclosure();
  const list = useRef<HTMLTableSectionElement>(null);
  const open = pendingRows(rows);
  const sent = useRef<readonly ScanRow[]>([]);

  const change = useCallback(
    (key: number, fields: Partial<ScanRow>) => setRows((now) => changeRow(now, key, fields)),
    [],
  );
  const remove = useCallback(
    (removed: number) => setRows((now) => now.filter(({ key }) => key !== removed)),
    [],
  );

  const fields = () => [
    ...(list.current?.querySelectorAll<HTMLInputElement>('input[name="awb_no"]:not(:read-only)') ?? []),
  ];

  /** The first empty field below the given one. Adds a row if there is none. */
  function nextField(last?: HTMLInputElement): HTMLInputElement | undefined {
    const find = () => {
      const all = fields();
      return all.slice(last ? all.indexOf(last) + 1 : 0).find((field) => !field.value.trim());
    };
    if (!find()) flushSync(() => setRows(appendRow));
    return find();
  }

  /** Barcode scanners end each number with Enter, which moves the focus to the next row. */
  function focusNextField(event: KeyboardEvent) {
    const field = event.target as HTMLInputElement;
    if (event.key !== 'Enter' || field.name !== 'awb_no') return;
    event.preventDefault();
    if (field.value.trim()) nextField(field)?.focus();
  }

  const { press, isPending, error } = useChange(shipmentChanges.scan, {
    onDone({ results }) {
      flushSync(() => {
        setRows((now) => applyResults(now, sent.current, results));
        onScanned(results);
      });
      // Brings the results into view, which are below the last row.
      nextField()?.scrollIntoView({ block: 'start' });
    },
    onFailure: () => onScanned(null),
  });

  useEffect(() => {
    list.current?.querySelector('input')?.focus();
  }, []);

  function scan(event: FormEvent) {
    event.preventDefault();
    sent.current = open;
    press(toScans(open));
    // Moves the focus, so that the next parcel can be scanned without waiting for the response. Not while the camera
    // is used, as a phone's keyboard would be in the way.
    if (!usesCamera) nextField()?.focus({ preventScroll: true });
  }

  return (
    <PageCard>
      <form onSubmit={scan}>
        {usesCamera && (
          <CameraBarcodeScanner onCode={(code) => setRows((now) => addScannedParcel(now, code))} />
        )}
        <table className={classes.rows}>
          <thead>
            <tr>
              <th>#</th>
              <th>{t('shipping.awb')}</th>
              <th>{t('shipping.targetStatus')}</th>
              <th />
            </tr>
          </thead>
          <tbody ref={list} onKeyDown={focusNextField}>
            {rows.map((row, index) => (
              <ScanRowFields
                key={row.key}
                row={row}
                index={index + 1}
                isOnly={rows.length === 1}
                onChange={change}
                onRemove={remove}
              />
            ))}
          </tbody>
        </table>
        <Space h="sm" />
        <FailureAlert error={error} />
        <Group gap="xs" mt={error ? 'sm' : 0} className={classes.actions}>
          <Button
            leftSection={<IconPlus size={16} stroke={1.6} />}
            onClick={() => setRows([...rows, newScanRow()])}
          >
            {t('shipping.addRow')}
          </Button>
          <CameraButton isOn={usesCamera} onClick={toggle} />
          <Button type="submit" variant="filled" ms="auto" loading={isPending} disabled={open.length === 0}>
            {t('shipping.submitScan', { count: open.length })}
          </Button>
        </Group>
      </form>
    </PageCard>
  );
}
