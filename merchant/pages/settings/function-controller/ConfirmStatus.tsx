import { Alert, Button, Group, Modal, Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import type { PressableChange } from '../../../../common/office/calls/useChange';
import type { FunctionCatalogItem } from '../../../api/settings/functionController';
import type { FunctionStatus } from '../../../frame/session';

interface ConfirmStatusProps {
  item: FunctionCatalogItem;
  status: FunctionStatus;
  change: PressableChange<{ feature_key: string; status: FunctionStatus }>;
  onClose: () => void;
}

const TEXTS = { on: 'On', off: 'Off', founder_only: 'FounderOnly' } as const;

/** Asks for confirmation before a function is turned on or off for all users. */
export function ConfirmStatus({ item, status, change, onClose }: ConfirmStatusProps) {
  const { t } = useTranslation();
  const { feature_key, name } = item;
  const isSameChange = change.failed?.feature_key === feature_key && change.failed.status === status;
  return (
    <Modal opened onClose={onClose} title={t(`functionController.confirm${TEXTS[status]}Title`)}>
      <Stack>
        <Text>{t(`functionController.confirm${TEXTS[status]}Body`, { name })}</Text>
        {item.force_released && <Alert color="orange">{t('functionController.forceReleasedWarning')}</Alert>}
        <Text fz={12} ff="monospace" dir="ltr" style={{ overflowWrap: 'anywhere' }}>
          {feature_key}: {item.status} → {status}
        </Text>
        <FailureAlert title={t('functionController.updateError')} error={isSameChange && change.error} />
        <Group justify="flex-end" gap="xs">
          <Button onClick={onClose}>{t('functionController.cancel')}</Button>
          <Button
            variant="filled"
            color={status === 'off' ? 'red' : 'teal'}
            loading={change.isPending}
            onClick={() => change.press({ feature_key, status })}
          >
            {t('functionController.confirm')}
          </Button>
        </Group>
      </Stack>
    </Modal>
  );
}
