import { Alert, Stack } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PageHead } from '../../../../common/office/PageHead';
import type { ScanResult } from '../../../api/orders/shipments';
import { ShowIfPermitted } from '../../../frame/Gates';
import { ScanForm } from './ScanForm';
import { ScanResults } from './ScanResults';

/** Updates the status of many parcels at once by scanning their numbers. */
export default function OrderScannerPage() {
  const { t } = useTranslation();
  const [results, setResults] = useState<readonly ScanResult[] | null>(null);
  return (
    <Stack className="crm-form">
      <PageHead title={t('shipping.scannerTitle')} note={t('shipping.scannerSubtitle')} />
      <ShowIfPermitted
        code="action.order.scan_status_update"
        fallback={<Alert color="yellow">{t('shipping.scannerNoPermission')}</Alert>}
      >
        <ScanForm onScanned={setResults} />
      </ShowIfPermitted>
      {results && <ScanResults results={results} />}
    </Stack>
  );
}
