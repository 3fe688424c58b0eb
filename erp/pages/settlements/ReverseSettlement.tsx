import { Alert, Button, Group, Modal, Stack } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { ChangeButton } from '../../../common/office/calls/ChangeButton';
import { useChange } from '../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../common/office/toasts';
import { type SettlementRun, settlementChanges } from '../../api/settlements';
import { useTranslation } from '../../frame/useTranslation';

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
    <Modal title={t('settlement.reverseModal.title')} opened={opened} onClose={onClose} size={440}>
      <Stack>
        <Alert color="orange" icon={<IconAlertTriangle size={20} stroke={1.6} />}>
          {t('settlement.reverseModal.warning', { code: 'OBO-006' })}
        </Alert>
        <Group gap="sm" justify="flex-end">
          <Button data-autofocus onClick={onClose}>
            {t('common.actions.cancel')}
          </Button>
          <ChangeButton change={reverse} input={run.id} variant="filled" color="red">
            {t('common.actions.reverse')}
          </ChangeButton>
        </Group>
      </Stack>
    </Modal>
  );
}
