import { Alert } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { useChange } from '../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../common/office/toasts';
import { type SettlementRun, settlementChanges } from '../../api/sales/settlements';
import { useTranslation } from '../../frame/useTranslation';
import { ConfirmDialog } from '../../shared/ConfirmDialog';

interface ReverseSettlementProps {
  run: SettlementRun;
  opened: boolean;
  onClose(): void;
}

export function ReverseSettlement({ run, opened, onClose }: ReverseSettlementProps) {
  const { t } = useTranslation();
  const reverse = useChange(settlementChanges.stornoSettlement, {
    onDone() {
      onClose();
      showSuccessToast(t('settlement.notifications.reversed'));
    },
  });
  return (
    <ConfirmDialog
      title={t('settlement.reverseModal.title')}
      confirm={t('common.actions.reverse')}
      change={reverse}
      input={run.id}
      opened={opened}
      onClose={onClose}
    >
      <Alert color="orange" icon={<IconAlertTriangle size={20} stroke={1.6} />}>
        {t('settlement.reverseModal.warning', { code: 'OBO-006' })}
      </Alert>
    </ConfirmDialog>
  );
}
