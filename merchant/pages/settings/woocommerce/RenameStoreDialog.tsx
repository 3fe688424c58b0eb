import { Modal, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { type StoreConnection, storeChanges, storeQueries } from '../../../api/settings/storeConnections';

interface RenameStoreDialogProps {
  store: StoreConnection;
  onSaved: (store: StoreConnection) => void;
  onClose: () => void;
}

export function RenameStoreDialog({ store, onSaved, onClose }: RenameStoreDialogProps) {
  const { t } = useTranslation();
  // The unfiltered list, as the page's list drops a store once a colleague has deactivated it.
  const all = useQuery(storeQueries.connections(true));
  const { display_name } = all.data?.find(({ id }) => id === store.id) ?? store;
  const form = useRecordForm({
    record: { display_name },
    change: storeChanges.rename,
    input: (_, typed) => ({
      id: store.id,
      opened: { display_name },
      edited: { display_name: typed.display_name.trim() },
    }),
    onSaved,
  });
  const name = form.values.display_name.trim();

  return (
    <Modal opened onClose={onClose} title={t('woo.editTitle', { name: display_name })}>
      <FormFrame form={form} isIncomplete={!name || name === display_name}>
        <TextInput data-autofocus dir="auto" label={t('woo.displayName')} {...form.field('display_name')} />
      </FormFrame>
    </Modal>
  );
}
