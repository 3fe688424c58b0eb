import { Button, Group, Modal, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';

interface RejectFraudCheckDialogProps {
  opened: boolean;
  orderId: number;
  busy: boolean;
  /** The error of the last attempt. */
  failure: string | null;
  onCancel: () => void;
  onReject: () => void;
}

/** Asks for confirmation before rejecting a fraud check, which also cancels the order. */
export function RejectFraudCheckDialog(props: RejectFraudCheckDialogProps) {
  const { opened, orderId, busy, failure, onCancel, onReject } = props;
  const { t } = useTranslation();
  return (
    <Modal opened={opened} onClose={onCancel} size={420} title={t('confirmations.rejectConfirmTitle')}>
      <Text>{t('confirmations.rejectConfirmBody', { id: orderId })}</Text>
      {failure && (
        <Text role="alert" mt="sm" c="red">
          {failure}
        </Text>
      )}
      <Group justify="flex-end" gap="xs" mt="lg">
        <Button data-autofocus onClick={onCancel}>
          {t('common.cancel')}
        </Button>
        <Button variant="filled" color="red" loading={busy} onClick={onReject}>
          {t('confirmations.reject')}
        </Button>
      </Group>
    </Modal>
  );
}
