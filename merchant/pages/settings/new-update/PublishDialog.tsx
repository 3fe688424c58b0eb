import { Button, Code, Group, Modal, Stack, Text } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { copyToClipboard } from '../../../../common/office/copyToClipboard';
import { newUpdateChanges } from '../../../api/settings/newUpdates';

interface PublishDialogProps {
  opened: boolean;
  onClose: () => void;
  ids: readonly number[];
  promotes: boolean;
  onPublished: () => void;
}

/** Marks updates as published. Without automatic deployment, it shows the build to deploy manually. */
export function PublishDialog({ opened, onClose, ids, promotes, onPublished }: PublishDialogProps) {
  const { t } = useTranslation();
  const [recorded, setRecorded] = useState<string | null>(null);
  const publish = useChange(newUpdateChanges.publish, {
    onDone({ items, bundle, manual_runbook, isFound }) {
      const sha = bundle?.git_sha_to ?? '';
      onPublished();
      onClose();
      if (manual_runbook) setRecorded(sha);
      else {
        notifications.show({
          color: 'teal',
          title: t('newUpdate.published'),
          message: isFound
            ? items.map(({ title }) => title).join(', ')
            : t('newUpdate.promoteQueued', { sha }),
        });
      }
      if (items.some(({ feature_key }) => feature_key)) {
        notifications.show({
          color: 'violet',
          title: t('newUpdate.reminderTitle'),
          message: t('newUpdate.reminderBody'),
        });
      }
    },
  });
  const copy = async (sha: string) => {
    if (await copyToClipboard(sha)) {
      notifications.show({ color: 'teal', title: t('newUpdate.shaCopied'), message: sha });
    }
  };
  return (
    <>
      <Modal opened={opened} onClose={onClose} title={t('newUpdate.confirmTitle')}>
        <Stack>
          <Text>{t('newUpdate.confirmBody', { count: ids.length })}</Text>
          {!promotes && <Text c="dimmed">{t('newUpdate.confirmNoDeploy')}</Text>}
          <FailureAlert title={t('newUpdate.publishError')} error={publish.error} />
          <Group justify="flex-end" gap="xs">
            <Button onClick={onClose}>{t('newUpdate.close')}</Button>
            <Button
              variant="filled"
              color="teal"
              loading={publish.isPending}
              onClick={() => publish.press(ids)}
            >
              {t('newUpdate.publish')}
            </Button>
          </Group>
        </Stack>
      </Modal>
      <Modal opened={recorded !== null} onClose={() => setRecorded(null)} title={t('newUpdate.published')}>
        <Stack>
          <Text>{t('newUpdate.recordedBuildRef')}</Text>
          <Code block dir="ltr">
            {recorded}
          </Code>
          <Group justify="flex-end" gap="xs">
            <Button disabled={!recorded} onClick={() => copy(recorded ?? '')}>
              {t('newUpdate.copySha')}
            </Button>
            <Button onClick={() => setRecorded(null)}>{t('newUpdate.close')}</Button>
          </Group>
        </Stack>
      </Modal>
    </>
  );
}
