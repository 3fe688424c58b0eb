import { Alert, Modal, Stack, Text } from '@mantine/core';
import { Ltr } from '../../../common/office/Ltr';
import type { EInvoiceDocument } from '../../api/sales/einvoices';
import { useTranslation } from '../../frame/useTranslation';

interface DetailDialogProps {
  document: EInvoiceDocument | null;
  onClose(): void;
}

/** All details of a document, including its error. */
export function DetailDialog({ document, onClose }: DetailDialogProps) {
  const { t } = useTranslation();
  const facts = document && [
    [t('common.field.status'), document.status],
    [t('ein.adapter'), document.adapter],
    [t('ein.format'), document.format],
    [t('ein.externalRef'), document.external_ref],
    [t('ein.storageKey'), document.storage_key],
  ];
  return (
    <Modal title={t('ein.detail.title')} size={520} opened={document !== null} onClose={onClose}>
      <Stack gap="xs">
        {facts?.map(([label, value]) => (
          <Text key={label} style={{ overflowWrap: 'anywhere' }}>
            <b>{label}:</b> <Ltr>{value || '—'}</Ltr>
          </Text>
        ))}
        {document?.error_message && (
          <Alert color="red" title={t('ein.detail.errorTitle')}>
            {document.error_message}
          </Alert>
        )}
      </Stack>
    </Modal>
  );
}
