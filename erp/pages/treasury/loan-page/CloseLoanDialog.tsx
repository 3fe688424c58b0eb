import { Alert, Button, Group, Modal, Stack } from '@mantine/core';
import { FailureAlert } from '../../../../common/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import { treasuryChanges } from '../../../api/treasury';
import { useTranslation } from '../../../frame/useTranslation';
import type { LoanDialogProps } from './LoanActions';

/** Asks before a loan is closed for good. */
export function CloseLoanDialog({ opened, onClose, loan, manage }: LoanDialogProps) {
  const { t } = useTranslation();
  const close = useChange(treasuryChanges.closeTreasuryLoan, {
    onDone() {
      showSuccessToast(t('treasury.notifications.closed'));
      onClose();
    },
    onFailure: manage.noteFailure,
  });
  return (
    <Modal
      title={t('treasury.detail.closeModalTitle', { name: loan.name })}
      opened={opened}
      onClose={onClose}
      size={440}
    >
      <Stack>
        <Alert color="orange" title={t('treasury.detail.closeWarningTitle')}>
          {t('treasury.detail.closeWarningDescription')}
        </Alert>
        <FailureAlert error={close.error} />
        <Group justify="end" gap="sm">
          <Button onClick={onClose} data-autofocus>
            {t('common.actions.cancel')}
          </Button>
          <Button variant="filled" color="red" loading={close.isPending} onClick={() => close.press(loan.id)}>
            {t('common.actions.close')}
          </Button>
        </Group>
      </Stack>
    </Modal>
  );
}
