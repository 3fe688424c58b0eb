import { Alert, Stack, Text, Title } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { type ScanResult, shipmentChanges } from '../../../api/orders/shipments';
import { ShowIfPermitted } from '../../../frame/Gates';
import { ScanForm } from './ScanForm';
import { ScanResults } from './ScanResults';

/** Parcels by the dozen: their numbers are scanned, and all take their new status at once. */
export default function OrderScannerPage() {
  const { t } = useTranslation();
  const [results, setResults] = useState<ScanResult[] | null>(null);
  const [scanCount, setScanCount] = useState(0);
  const { press, isPending, error } = useChange(shipmentChanges.scan, {
    onDone(answer) {
      setResults(answer.results);
      setScanCount((count) => count + 1);
    },
    onFailure: () => setResults(null),
  });
  return (
    <Stack className="crm-page" maw={800}>
      <div>
        <Title order={1}>{t('shipping.scannerTitle')}</Title>
        <Text c="dimmed">{t('shipping.scannerSubtitle')}</Text>
      </div>
      <FailureAlert error={error} />
      <ShowIfPermitted
        code="action.order.scan_status_update"
        fallback={<Alert color="yellow">{t('shipping.scannerNoPermission')}</Alert>}
      >
        <ScanForm busy={isPending} scanCount={scanCount} onScan={press} />
      </ShowIfPermitted>
      {results && <ScanResults results={results} />}
    </Stack>
  );
}
