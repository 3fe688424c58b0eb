import { Button, Group, Select, TextInput } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconCamera from '@tabler/icons-react/icons/IconCamera';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { type FormEvent, type KeyboardEvent, useEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { useTranslation } from 'react-i18next';
import { PageCard } from '../../../../common/office/PageCard';
import { SCAN_STATUS_OPTIONS } from '../../../api/orders/shipments';
import { isBarcodeScanSupported } from '../../../shared/barcodes/barcodeReader';
import { CameraBarcodeScanner } from '../../../shared/CameraBarcodeScanner';
import classes from './ScanForm.module.css';
import { addScanned, filledScans, newScanRow, type ScanRow } from './scanRows';

interface ScanFormProps {
  busy: boolean;
  /** How many scans have gone through; after each the next parcel can be scanned at once. */
  scanCount: number;
  onScan: (scans: ReturnType<typeof filledScans>) => void;
}

/** The parcels' numbers, from the keyboard, from a hand scanner that types like one, or from the camera. */
export function ScanForm({ busy, scanCount, onScan }: ScanFormProps) {
  const { t } = useTranslation();
  const [rows, setRows] = useState(() => [newScanRow()]);
  const [usesCamera, { toggle }] = useDisclosure();
  const list = useRef<HTMLTableSectionElement>(null);
  const scans = filledScans(rows);

  const change = (key: number, fields: Partial<ScanRow>) =>
    setRows(rows.map((row) => (row.key === key ? { ...row, ...fields } : row)));

  /** Hand scanners end every number with Enter, and the next parcel belongs in the next row. */
  function goOn(event: KeyboardEvent, { awb_no, status }: ScanRow, index: number) {
    if (event.key !== 'Enter') return;
    event.preventDefault();
    if (!awb_no.trim()) return;
    if (index === rows.length - 1) flushSync(() => setRows([...rows, newScanRow({ status })]));
    list.current?.querySelectorAll<HTMLInputElement>('input[name="awb_no"]')[index + 1]?.focus();
  }

  // A hand scanner types into whatever has the focus: never the button, which its Enter would press again.
  useEffect(() => {
    const fields = () => [
      ...(list.current?.querySelectorAll<HTMLInputElement>('input[name="awb_no"]') ?? []),
    ];
    const isEmpty = (field: HTMLInputElement) => field.value.trim() === '';
    if (scanCount > 0 && !fields().some(isEmpty)) flushSync(() => setRows((now) => [...now, newScanRow()]));
    fields().find(isEmpty)?.focus();
  }, [scanCount]);

  function scan(event: FormEvent) {
    event.preventDefault();
    onScan(scans);
  }

  return (
    <PageCard>
      <form onSubmit={scan}>
        {usesCamera && <CameraBarcodeScanner onCode={(code) => setRows((now) => addScanned(now, code))} />}
        <table className={classes.rows}>
          <thead>
            <tr>
              <th>#</th>
              <th>{t('shipping.awb')}</th>
              <th>{t('shipping.targetStatus')}</th>
              <td />
            </tr>
          </thead>
          <tbody ref={list}>
            {rows.map((row, index) => (
              <tr key={row.key}>
                <td>{index + 1}</td>
                <td>
                  <TextInput
                    name="awb_no"
                    dir="ltr"
                    autoComplete="off"
                    spellCheck={false}
                    enterKeyHint="next"
                    aria-label={t('shipping.awb')}
                    placeholder={t('shipping.awbPlaceholder')}
                    value={row.awb_no}
                    onChange={(event) => change(row.key, { awb_no: event.currentTarget.value })}
                    onKeyDown={(event) => goOn(event, row, index)}
                  />
                </td>
                <td>
                  <Select
                    aria-label={t('shipping.targetStatus')}
                    data={SCAN_STATUS_OPTIONS}
                    allowDeselect={false}
                    value={row.status}
                    onChange={(status) => status && change(row.key, { status })}
                  />
                </td>
                <td>
                  <Button
                    size="xs"
                    variant="subtle"
                    color="red"
                    disabled={rows.length === 1}
                    onClick={() => setRows(rows.filter(({ key }) => key !== row.key))}
                  >
                    {t('shipping.removeRow')}
                  </Button>
                </td>
              </tr>
            ))}
          </tbody>
        </table>
        <Group gap="xs" mt="sm" className={classes.actions}>
          <Button
            leftSection={<IconPlus size={16} stroke={1.6} />}
            onClick={() => setRows([...rows, newScanRow()])}
          >
            {t('shipping.addRow')}
          </Button>
          {isBarcodeScanSupported() && (
            <Button
              aria-pressed={usesCamera}
              leftSection={<IconCamera size={16} stroke={1.6} />}
              onClick={toggle}
            >
              {t(usesCamera ? 'inventory.scan.cameraOff' : 'inventory.scan.cameraOn')}
            </Button>
          )}
          <Button type="submit" variant="filled" ms="auto" loading={busy} disabled={scans.length === 0}>
            {t('shipping.submitScan', { count: scans.length })}
          </Button>
        </Group>
      </form>
    </PageCard>
  );
}
