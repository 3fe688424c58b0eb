import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type Party, partyChanges } from '../../../api/parties';
import { useTranslation } from '../../../frame/useTranslation';
import { ConfirmDialog } from '../../../shared/ConfirmDialog';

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
    <ConfirmDialog
      title={t('party.detail.archiveModalTitle')}
      confirm={t('party.actions.archive')}
      color="orange"
      change={archive}
      input={party.id}
      opened={opened}
      onClose={onClose}
    >
      <b>
        <bdi>{party.name}</bdi>
      </b>{' '}
      {t('party.detail.archiveModalDescription')}
    </ConfirmDialog>
  );
}
