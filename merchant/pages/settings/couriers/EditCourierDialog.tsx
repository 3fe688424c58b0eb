import { Modal, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import {
  type CourierAdapter,
  type CourierConnection,
  courierChanges,
  shipmentQueries,
} from '../../../api/orders/shipments';
import { CredentialFields, type Credentials, trimCredentials } from './CredentialFields';

interface EditCourierDialogProps {
  courier: CourierConnection;
  fields: CourierAdapter['credential_fields'];
  onSaved: (connection: CourierConnection) => void;
  onClose: () => void;
}

/** Stored credentials are never shown. Empty fields leave them unchanged. */
export function EditCourierDialog({ courier, fields, onSaved, onClose }: EditCourierDialogProps) {
  const { t } = useTranslation();
  // The unfiltered list, as the page's list drops a connection once a colleague has deactivated it.
  const all = useQuery(shipmentQueries.couriers(true));
  const { display_name } = all.data?.find(({ id }) => id === courier.id) ?? courier;
  const form = useRecordForm({
    record: { display_name, secrets: {} as Credentials },
    change: courierChanges.edit,
    input: (_, typed) => ({
      id: courier.id,
      opened: { display_name },
      edited: { display_name: typed.display_name.trim() || display_name },
      ...(hasFilledCredentials(typed.secrets) && { credentials: filledCredentials(typed.secrets) }),
    }),
    onSaved,
  });
  const name = form.values.display_name.trim();
  const isUnchanged = (!name || name === display_name) && !hasFilledCredentials(form.values.secrets);

  return (
    <Modal opened onClose={onClose} title={t('couriers.editConfirmTitle')}>
      <FormFrame form={form} cancel={onClose} saveText={t('couriers.editConfirm')} isIncomplete={isUnchanged}>
        <Text>{t('couriers.editConfirmBody', { name: display_name })}</Text>
        <TextInput
          data-autofocus
          dir="auto"
          label={t('couriers.displayName')}
          {...form.field('display_name')}
        />
        {fields.length > 0 && (
          <Text size="sm" c="dimmed">
            {t('couriers.editCredHint')}
          </Text>
        )}
        <CredentialFields
          isStored
          fields={fields}
          value={form.values.secrets}
          onChange={(secrets) => form.set({ secrets })}
        />
      </FormFrame>
    </Modal>
  );
}

const filledCredentials = (credentials: Credentials) =>
  Object.fromEntries(Object.entries(trimCredentials(credentials)).filter(([, text]) => text));
const hasFilledCredentials = (credentials: Credentials) =>
  Object.keys(filledCredentials(credentials)).length > 0;
