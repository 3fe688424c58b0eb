import { Modal, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { toastFailure } from '../../../../common/office/toasts';
import { groupChanges } from '../../../api/inbox/conversations';

const EMPTY = { name: '' };

interface NewGroupDialogProps {
  opened: boolean;
  onClose: () => void;
  onCreated: (id: number) => void;
}

export function NewGroupDialog({ opened, onClose, onCreated }: NewGroupDialogProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: EMPTY,
    change: groupChanges.create,
    input: (_, { name }) => name.trim(),
    onFailure: toastFailure,
    onSaved({ id }) {
      form.set(EMPTY);
      onClose();
      onCreated(id);
    },
  });
  return (
    <Modal opened={opened} onClose={onClose} size={420} title={t('inbox.groupNew')}>
      <FormFrame form={form} isIncomplete={!form.values.name.trim()} saveText={t('inbox.groupCreate')}>
        <TextInput
          data-autofocus
          dir="auto"
          aria-label={t('inbox.groupNamePh')}
          placeholder={t('inbox.groupNamePh')}
          {...form.field('name')}
        />
      </FormFrame>
    </Modal>
  );
}
