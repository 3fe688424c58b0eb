import { Button, Group, Modal, Stack, Text } from '@mantine/core';
import { ChangeButton } from '../../../../common/office/calls/ChangeButton';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type Party, partyChanges } from '../../../api/parties';
import { useTranslation } from '../../../frame/useTranslation';

interface ArchiveDialogProps {
  party: Party;
  opened: boolean;
  onClose(): void;
}

export function ArchiveDialog({ party, opened, onClose }: ArchiveDialogProps) {
  const { t } = useTranslation();
  const archive = useChange(partyChanges.archiveParty, {
    onDone() {
      onClose();
      showSuccessToast(t('party.notification.archivedHistoryUnchanged'));
    },
  });
  return (
    <Modal title={t('party.detail.archiveModalTitle')} opened={opened} onClose={onClose} size={440}>
      <Stack>
        <Text>
          <b>
            <bdi>{party.name}</bdi>
          </b>{' '}
          {t('party.detail.archiveModalDescription')}
        </Text>
        <Group gap="sm" justify="flex-end">
          <Button data-autofocus onClick={onClose}>
            {t('common.actions.cancel')}
          </Button>
          <ChangeButton change={archive} input={party.id} variant="filled" color="orange">
            {t('party.actions.archive')}
          </ChangeButton>
        </Group>
      </Stack>
    </Modal>
  );
}
