import { Alert, Button, Card, Group, Modal, Stack, Text } from '@mantine/core';
import { Link } from 'react-router';
import { Ltr } from '../../../../../common/office/Ltr';
import type { BillDuplicateWarning } from '../../../../api/purchases/bills';
import { useTranslation } from '../../../../frame/useTranslation';
import { MoneyText } from '../../../../shared/MoneyText';

interface DuplicateDialogProps {
  bill: { id: number };
  warnings: readonly BillDuplicateWarning[];
  opened: boolean;
  onClose(): void;
}

/** Lists earlier bills that may be the same, to prevent a double payment. The new bill has already been created. */
export function DuplicateDialog({ bill, warnings, opened, onClose }: DuplicateDialogProps) {
  const { t } = useTranslation();
  return (
    <Modal
      title={t('ap.bills.duplicateTitle')}
      opened={opened}
      onClose={onClose}
      size={560}
      closeOnClickOutside={false}
      closeOnEscape={false}
    >
      <Stack>
        <Alert color="orange" title={t('ap.bills.duplicateAlertTitle')}>
          {t('ap.bills.duplicateAlertDescription')}
        </Alert>
        {warnings.map(({ bill_id, doc_no, reason, bill_date, grand_total, vendor_invoice_no }) => (
          <Card key={bill_id} padding="sm">
            <Text fw={600}>
              <Ltr>
                #{bill_id} {doc_no}
              </Ltr>{' '}
              · <bdi>{reason}</bdi>
            </Text>
            <Text c="dimmed">
              <Ltr>{bill_date}</Ltr> · <MoneyText value={grand_total} suffix="BDT" />
              {vendor_invoice_no && (
                <>
                  {' '}
                  · <Ltr>{vendor_invoice_no}</Ltr>
                </>
              )}
            </Text>
          </Card>
        ))}
        <Group justify="end" gap="sm">
          <Button data-autofocus onClick={onClose}>
            {t('ap.bills.duplicateViewLater')}
          </Button>
          <Button component={Link} to={`/ap/bills/${bill.id}`} variant="filled">
            {t('ap.bills.duplicateOpenDraft')}
          </Button>
        </Group>
      </Stack>
    </Modal>
  );
}
