import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type Party, partyChanges } from '../../../api/parties';
import { useTranslation } from '../../../frame/useTranslation';
import { FormDialog } from '../../../shared/FormDialog';
import { PartyFieldset } from '../shared/PartyFieldset';
import { checkParty, partyFields, partyValues } from '../shared/partyForm';

interface EditPartyProps {
  party: Party;
  opened: boolean;
  onClose(): void;
}

export function EditParty({ party, opened, onClose }: EditPartyProps) {
  const { t } = useTranslation();
  const record = partyValues(party);
  const form = useRecordForm({
    record,
    change: partyChanges.updateParty,
    input: (_, values) => ({ id: party.id, opened: partyFields(record), edited: partyFields(values) }),
    check: checkParty,
    onSaved() {
      onClose();
      showSuccessToast(t('party.notification.updated'));
    },
  });
  return (
    <FormDialog title={t('party.form.editTitle')} opened={opened} onClose={onClose} form={form}>
      <PartyFieldset form={form} />
    </FormDialog>
  );
}
