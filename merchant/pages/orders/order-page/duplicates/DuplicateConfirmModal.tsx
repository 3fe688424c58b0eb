import { Alert, Button, Group, Modal, Stack, Text } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import type { OrderDuplicateInfo } from '../../../../api/orders/orderHub';
import { PriorOrdersTable } from '../../shared/PriorOrdersTable';

interface DuplicateConfirmModalProps {
  opened: boolean;
  duplicates: OrderDuplicateInfo | undefined;
  orderId: number;
  busy: boolean;
  /** Why the order could not be confirmed. */
  failure: string | null;
  onCancel: () => void;
  onProceed: () => void;
  /** Called after the closing transition. */
  onClosed: () => void;
}

/** Asks for confirmation before confirming a possible duplicate. */
export function DuplicateConfirmModal(props: DuplicateConfirmModalProps) {
  const { opened, duplicates, orderId, busy, failure, onCancel, onProceed, onClosed } = props;
  const { t } = useTranslation();
  const formFills = duplicates?.form_fills.length ?? 0;
  return (
    <Modal
      opened={opened}
      onClose={onCancel}
      onExitTransitionEnd={onClosed}
      size="lg"
      title={t('opsQueue.confirmDuplicateTitle')}
    >
      <Stack>
        <Alert color="yellow" icon={<IconAlertTriangle stroke={1.6} />}>
          {t('opsQueue.confirmDuplicateBody')}
        </Alert>
        {duplicates?.has_duplicates && (
          <PriorOrdersTable orders={duplicates.prior_orders} excludeOrderId={orderId} maxHeight={360} />
        )}
        {formFills > 0 && <Text c="dimmed">{t('opsQueue.formFillsCount', { count: formFills })}</Text>}
        <FailureAlert error={failure} />
        <Group justify="flex-end" gap="xs">
          <Button data-autofocus onClick={onCancel}>
            {t('orders.cancel')}
          </Button>
          <Button variant="filled" color="teal" loading={busy} onClick={onProceed}>
            {t('opsQueue.proceedConfirm')}
          </Button>
        </Group>
      </Stack>
    </Modal>
  );
}
