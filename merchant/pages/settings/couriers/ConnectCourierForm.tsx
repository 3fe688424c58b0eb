import { Checkbox, Select, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { differing } from '../../../../common/values/differing';
import { type CourierAdapter, type CourierConnection, courierChanges } from '../../../api/orders/shipments';
import { ConnectionForm } from '../shared/ConnectionForm';
import type { Outcome } from '../shared/Outcome';
import {
  areCredentialsFilled,
  CredentialFields,
  type Credentials,
  trimCredentials,
} from './CredentialFields';

const NEW_COURIER = { adapter_code: 'steadfast', name: '', secrets: {} as Credentials, is_preferred: true };

interface ConnectCourierFormProps {
  adapters: readonly CourierAdapter[];
  outcome: Outcome;
  onConnected: (connection: CourierConnection) => void;
}

export function ConnectCourierForm({ adapters, outcome, onConnected }: ConnectCourierFormProps) {
  const { t } = useTranslation();
  const test = useChange(courierChanges.test, {
    onDone: ({ message }) => outcome.succeed(message || t('couriers.testOk')),
    onFailure: outcome.fail,
  });
  const form = useRecordForm({
    record: NEW_COURIER,
    change: courierChanges.connect,
    input: (_, { adapter_code, name, secrets, is_preferred }) => ({
      adapter_code,
      display_name: name.trim(),
      credentials: trimCredentials(secrets),
      is_preferred,
    }),
    onSaved(connection, { credentials }) {
      form.set({
        adapter_code,
        is_preferred,
        secrets: differing(trimCredentials(secrets), credentials) as Credentials,
      });
      onConnected(connection);
    },
    onFailure: outcome.fail,
  });
  const { adapter_code, name, secrets, is_preferred } = form.values;
  const adapter = adapters.find((one) => one.adapter_code === adapter_code);

  return (
    <ConnectionForm
      form={form}
      outcome={outcome}
      test={test}
      access={
        areCredentialsFilled(adapter, secrets)
          ? { adapter_code, credentials: trimCredentials(secrets) }
          : null
      }
      isNamed={name.trim() !== ''}
      testText={t('couriers.test')}
      connectText={t('couriers.connect')}
      start={<Checkbox label={t('couriers.preferred')} {...form.field('is_preferred')} />}
    >
      <Select
        label={t('couriers.adapter')}
        allowDeselect={false}
        data={adapters
          .filter(({ mock }) => !mock)
          .map((one) => ({ value: one.adapter_code, label: one.display_name }))}
        value={adapter_code}
        onChange={(code) => code && code !== adapter_code && form.set({ adapter_code: code, secrets: {} })}
      />
      <TextInput
        required
        dir="auto"
        label={t('couriers.displayName')}
        placeholder={t('couriers.displayNameHint')}
        {...form.field('name')}
      />
      <CredentialFields
        fields={adapter?.credential_fields ?? []}
        value={secrets}
        onChange={(typed) => form.set({ secrets: typed })}
      />
    </ConnectionForm>
  );
}
