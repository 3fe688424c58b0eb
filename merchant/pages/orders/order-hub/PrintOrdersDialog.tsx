import { Badge, Modal, Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';

interface PrintOrdersDialogProps {
  opened: boolean;
  onClose: () => void;
  orderIds: readonly number[];
}

/** Invoices and stickers cannot be printed from here yet; the dialog says so. */
export default function PrintOrdersDialog({ opened, onClose, orderIds }: PrintOrdersDialogProps) {
  const { t } = useTranslation();
  return (
    <Modal opened={opened} onClose={onClose} title={t('orders.print.title')}>
      <Stack align="center" py="lg">
        <Text>{t('orders.print.count', { count: orderIds.length })}</Text>
        <Badge>{t('nav.comingSoon')}</Badge>
      </Stack>
    </Modal>
  );
}
