import { Button, Group, Modal, Stack, Text, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { type CourierAdapter, type CourierConnection, courierChanges } from '../../../api/orders/shipments';
import { CredentialFields, type Credentials, trimmed } from './CredentialFields';

interface EditCourierDialogProps {
  courier: CourierConnection;
  fields: CourierAdapter['credential_fields'];
  effects: { onDone(connection: CourierConnection): void; onFailure(error: unknown): void };
  onClose: () => void;
}

/** Stored credentials are never shown: what stays blank stays as it is. */
export function EditCourierDialog({ courier, fields, effects, onClose }: EditCourierDialogProps) {
  const { t } = useTranslation();
  // Of its own, or it would open with what went wrong at another button.
  const update = useChange(courierChanges.update, effects);
  const [name, setName] = useState(courier.display_name);
  const [credentials, setCredentials] = useState<Credentials>({});
  const newName = name.trim() && name.trim() !== courier.display_name ? name.trim() : undefined;
  const typed = Object.fromEntries(Object.entries(trimmed(credentials)).filter(([, text]) => text));
  const hasTyped = Object.keys(typed).length > 0;

  function save(event: FormEvent) {
    event.preventDefault();
    if (!newName && !hasTyped) return;
    update.press({
      id: courier.id,
      ...(newName && { display_name: newName }),
      ...(hasTyped && { credentials: typed }),
    });
  }

  return (
    <Modal opened onClose={onClose} title={t('couriers.editConfirmTitle')}>
      <Stack component="form" onSubmit={save}>
        <Text>{t('couriers.editConfirmBody', { name: courier.display_name })}</Text>
        <TextInput
          data-autofocus
          label={t('couriers.displayName')}
          value={name}
          onChange={(event) => setName(event.currentTarget.value)}
        />
        {fields.length > 0 && (
          <Text size="sm" c="dimmed">
            {t('couriers.editCredHint')}
          </Text>
        )}
        <CredentialFields isStored fields={fields} value={credentials} onChange={setCredentials} />
        <FailureAlert error={update.error} />
        <Group justify="flex-end" gap="xs">
          <Button onClick={onClose}>{t('orders.cancel')}</Button>
          <Button type="submit" variant="filled" disabled={!newName && !hasTyped} loading={update.isPending}>
            {t('couriers.editConfirm')}
          </Button>
        </Group>
      </Stack>
    </Modal>
  );
}
