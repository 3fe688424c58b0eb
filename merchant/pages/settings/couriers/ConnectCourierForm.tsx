import { Button, Checkbox, Group, Select, SimpleGrid, Stack, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { type CourierAdapter, type CourierConnection, courierChanges } from '../../../api/orders/shipments';
import type { useOutcome } from '../shared/Outcome';
import { CredentialFields, type Credentials, isFilled, trimmed } from './CredentialFields';

interface ConnectCourierFormProps {
  adapters: readonly CourierAdapter[];
  outcome: ReturnType<typeof useOutcome>;
  onConnected: (connection: CourierConnection, isNew: true) => void;
}

export function ConnectCourierForm({ adapters, outcome, onConnected }: ConnectCourierFormProps) {
  const { t } = useTranslation();
  const [code, setCode] = useState('steadfast');
  const [name, setName] = useState('');
  const [credentials, setCredentials] = useState<Credentials>({});
  const [isPreferred, setIsPreferred] = useState(true);
  const adapter = adapters.find(({ adapter_code }) => adapter_code === code);
  const isReady = isFilled(adapter, credentials);

  const test = useChange(courierChanges.test, {
    onDone: ({ message }) => outcome.succeed(message || t('couriers.testOk')),
    onFailure: outcome.fail,
  });
  const connect = useChange(courierChanges.connect, {
    isForm: true,
    onDone(connection) {
      outcome.succeed(t('couriers.connectedOk'));
      setName('');
      setCredentials({});
      onConnected(connection, true);
    },
    onFailure: outcome.fail,
  });

  function submit(event: FormEvent) {
    event.preventDefault();
    if (!isReady || !name.trim()) return;
    connect.press({
      adapter_code: code,
      display_name: name.trim(),
      credentials: trimmed(credentials),
      is_preferred: isPreferred,
    });
  }

  return (
    <form onSubmit={submit}>
      <Stack>
        <SimpleGrid cols={{ base: 1, sm: 2 }}>
          <Select
            label={t('couriers.adapter')}
            allowDeselect={false}
            data={adapters
              .filter(({ mock }) => !mock)
              .map(({ adapter_code, display_name }) => ({ value: adapter_code, label: display_name }))}
            value={code}
            onChange={(value) => {
              if (value && value !== code) setCredentials({});
              if (value) setCode(value);
            }}
          />
          <TextInput
            label={t('couriers.displayName')}
            placeholder={t('couriers.displayNameHint')}
            value={name}
            onChange={(event) => setName(event.currentTarget.value)}
          />
          <CredentialFields
            fields={adapter?.credential_fields ?? []}
            value={credentials}
            onChange={setCredentials}
          />
        </SimpleGrid>
        <Group justify="space-between">
          <Checkbox
            label={t('couriers.preferred')}
            checked={isPreferred}
            onChange={(event) => setIsPreferred(event.currentTarget.checked)}
          />
          <Group gap="xs">
            <Button
              disabled={!isReady}
              loading={test.isPending}
              onClick={() => test.press({ adapter_code: code, credentials: trimmed(credentials) })}
            >
              {t('couriers.test')}
            </Button>
            <Button
              type="submit"
              variant="filled"
              disabled={!isReady || !name.trim()}
              loading={connect.isPending}
            >
              {t('couriers.connect')}
            </Button>
          </Group>
        </Group>
      </Stack>
    </form>
  );
}
