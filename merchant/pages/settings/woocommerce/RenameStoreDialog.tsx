import { Button, Modal, Stack, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { type StoreConnection, storeChanges } from '../../../api/settings/storeConnections';

interface RenameStoreDialogProps {
  store: StoreConnection;
  effects: { onDone(store: StoreConnection): void; onFailure(error: unknown): void };
  onClose: () => void;
}

export function RenameStoreDialog({ store, effects, onClose }: RenameStoreDialogProps) {
  const { t } = useTranslation();
  // Of its own, or it would open with what went wrong at another button.
  const update = useChange(storeChanges.update, effects);
  const [name, setName] = useState(store.display_name);
  const isSame = !name.trim() || name.trim() === store.display_name;

  function save(event: FormEvent) {
    event.preventDefault();
    if (!isSame) update.press({ id: store.id, display_name: name.trim() });
  }

  return (
    <Modal opened onClose={onClose} title={t('woo.editTitle', { name: store.display_name })}>
      <form onSubmit={save}>
        <Stack>
          <TextInput
            data-autofocus
            label={t('woo.displayName')}
            value={name}
            onChange={(event) => setName(event.currentTarget.value)}
          />
          <FailureAlert error={update.error} />
          <Button
            type="submit"
            variant="filled"
            style={{ alignSelf: 'end' }}
            disabled={isSame}
            loading={update.isPending}
          >
            {t('common.save')}
          </Button>
        </Stack>
      </form>
    </Modal>
  );
}
