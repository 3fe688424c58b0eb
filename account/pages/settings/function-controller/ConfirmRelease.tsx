import { Button, Group, Modal, Stack, Text } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { type FunctionCatalogItem, updateFunctionStatus } from '../../../api/functionCatalog';
import type { ReleaseStatus } from '../../../frame/accountRecord';
import { type TextKey, useTexts } from '../../../frame/i18n';
import { useActions } from '../../../shared/useActions';

export interface PendingRelease {
  item: FunctionCatalogItem;
  status: ReleaseStatus;
}

interface ConfirmReleaseProps extends PendingRelease {
  onChanged(item: FunctionCatalogItem): void;
  onClose(): void;
}

const CONFIRMATION_TEXTS: Record<ReleaseStatus, { title: TextKey; body: TextKey }> = {
  on: { title: 'functionController.confirmReleaseTitle', body: 'functionController.confirmReleaseBody' },
  off: { title: 'functionController.confirmDisableTitle', body: 'functionController.confirmDisableBody' },
  founder_only: {
    title: 'functionController.confirmFounderOnlyTitle',
    body: 'functionController.confirmFounderOnlyBody',
  },
};

/** Confirmation before a function is released or closed for all accounts. */
export function ConfirmRelease({ item, status, onChanged, onClose }: ConfirmReleaseProps) {
  const t = useTexts();
  const { busy, failure, run } = useActions();

  const apply = () =>
    run('apply', async () => {
      const changed = await updateFunctionStatus(item.feature_key, status);
      notifications.show({
        color: 'teal',
        title: t('functionController.statusUpdated'),
        message: `${changed.feature_key} → ${changed.status}`,
      });
      onChanged(changed);
    });

  return (
    <Modal
      opened
      // Stays open during the request, since it shows the failure.
      onClose={() => busy === null && onClose()}
      title={t(CONFIRMATION_TEXTS[status].title)}
    >
      <Stack>
        <Text>{t(CONFIRMATION_TEXTS[status].body, { name: item.name })}</Text>
        <Text size="xs" ff="monospace" style={{ overflowWrap: 'anywhere' }}>
          {item.feature_key}: {item.status} → {status}
        </Text>
        <FailureAlert title={t('functionController.statusUpdateFailed')} error={failure} />
        <Group justify="flex-end">
          <Button disabled={busy !== null} onClick={onClose}>
            {t('functionController.cancel')}
          </Button>
          <Button
            variant="filled"
            color={status === 'off' ? 'red' : 'teal'}
            loading={busy !== null}
            onClick={apply}
          >
            {t('functionController.confirm')}
          </Button>
        </Group>
      </Stack>
    </Modal>
  );
}
