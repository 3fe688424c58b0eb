import { Alert, Button, Group, Modal, Stack } from '@mantine/core';
import type { Invoice } from '../../../api/sales/invoices';
import { useTranslation } from '../../../frame/useTranslation';

interface VoidDialogProps {
  invoice: Invoice;
  docNo: string;
  opened: boolean;
  onClose(): void;
  onVoid(): void;
}

/** Explains how voiding changes the books, and asks for confirmation. */
export function VoidDialog({ invoice, docNo, opened, onClose, onVoid }: VoidDialogProps) {
  const { t } = useTranslation();
  return (
    <Modal title={t('ar.invoiceDetail.voidModal.title')} size={440} opened={opened} onClose={onClose}>
      <Stack>
        <Alert color="orange" title={t('ar.invoiceDetail.voidModal.warningTitle')}>
          {invoice.status === 'posted' ? (
            <>
              <p style={{ margin: '0 0 8px' }}>
                {t('ar.invoiceDetail.voidModal.confirmReversal', { docNo })}
              </p>
              {t('ar.invoiceDetail.voidModal.reversalExplanation')}
            </>
          ) : (
            t('ar.invoiceDetail.voidModal.confirmDraft')
          )}
        </Alert>
        <Group justify="end" gap="sm">
          <Button data-autofocus onClick={onClose}>
            {t('common.actions.cancel')}
          </Button>
          <Button
            variant="filled"
            color="red"
            onClick={() => {
              onClose();
              onVoid();
            }}
          >
            {t('common.actions.void')}
          </Button>
        </Group>
      </Stack>
    </Modal>
  );
}
