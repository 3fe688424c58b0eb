import { Alert, Stack, Text, Title } from '@mantine/core';
import { useMutation } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { errorText } from '../../../../common/office/calls/errorText';
import { type ScanResult, scanShipmentStatuses } from '../../../api/shipments';
import { ShowIfPermitted } from '../../../frame/Gates';
import { ScanForm } from './ScanForm';
import { ScanResults } from './ScanResults';

/** Parcels by the dozen: their numbers are scanned, and all take their new status at once. */
export default function OrderScannerPage() {
  const { t } = useTranslation();
  const [results, setResults] = useState<ScanResult[] | null>(null);
  const [failure, setFailure] = useState<string | null>(null);
  const { mutate, isPending } = useMutation({
    mutationFn: scanShipmentStatuses,
    onSuccess(answer) {
      setFailure(null);
      setResults(answer.results);
    },
    onError(error) {
      setFailure(errorText(error));
      setResults(null);
    },
  });
  return (
    <Stack className="crm-page" maw={800}>
      <div>
        <Title order={1}>{t('shipping.scannerTitle')}</Title>
        <Text c="dimmed">{t('shipping.scannerSubtitle')}</Text>
      </div>
      {failure && <Alert color="red">{failure}</Alert>}
      <ShowIfPermitted
        code="action.order.scan_status_update"
        fallback={<Alert color="yellow">{t('shipping.scannerNoPermission')}</Alert>}
      >
        <ScanForm busy={isPending} onScan={mutate} />
      </ShowIfPermitted>
      {results && <ScanResults results={results} />}
    </Stack>
  );
}
