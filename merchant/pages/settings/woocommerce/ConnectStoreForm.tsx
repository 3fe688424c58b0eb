import { Button, Group, PasswordInput, SimpleGrid, Stack, TextInput } from '@mantine/core';
import { type ChangeEvent, type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { type StoreConnection, storeChanges } from '../../../api/settings/storeConnections';
import type { useOutcome } from '../shared/Outcome';

const EMPTY = { name: '', url: '', key: '', secret: '' };

interface ConnectStoreFormProps {
  outcome: ReturnType<typeof useOutcome>;
  onConnected: (store: StoreConnection) => void;
}

export function ConnectStoreForm({ outcome, onConnected }: ConnectStoreFormProps) {
  const { t } = useTranslation();
  const [typed, setTyped] = useState(EMPTY);
  const [name, url, key, secret] = [typed.name, typed.url, typed.key, typed.secret].map((text) =>
    text.trim(),
  );
  const access = {
    store_url: url ?? '',
    credentials: { consumer_key: key ?? '', consumer_secret: secret ?? '' },
  };
  const canTest = Boolean(url && key && secret);

  const test = useChange(storeChanges.test, {
    onDone: ({ message }) => outcome.succeed(message || t('woo.testOk')),
    onFailure: outcome.fail,
  });
  const connect = useChange(storeChanges.connect, {
    isForm: true,
    onDone(store) {
      outcome.succeed(t('woo.connectedOk'));
      setTyped(EMPTY);
      onConnected(store);
    },
    onFailure: outcome.fail,
  });

  const field = (member: keyof typeof EMPTY) => ({
    autoComplete: 'off',
    value: typed[member],
    onChange: ({ currentTarget }: ChangeEvent<HTMLInputElement>) =>
      setTyped({ ...typed, [member]: currentTarget.value }),
  });

  function submit(event: FormEvent) {
    event.preventDefault();
    if (name && canTest) connect.press({ ...access, display_name: name });
  }

  return (
    <form onSubmit={submit}>
      <Stack>
        <SimpleGrid cols={{ base: 1, sm: 2 }}>
          <TextInput label={t('woo.displayName')} placeholder={t('woo.displayNameHint')} {...field('name')} />
          <TextInput
            type="url"
            label={t('woo.storeUrl')}
            placeholder="https://shop.example.com"
            {...field('url')}
          />
          <PasswordInput label={t('woo.consumerKey')} {...field('key')} />
          <PasswordInput label={t('woo.consumerSecret')} {...field('secret')} />
        </SimpleGrid>
        <Group justify="flex-end" gap="xs">
          <Button disabled={!canTest} loading={test.isPending} onClick={() => test.press(access)}>
            {t('woo.test')}
          </Button>
          <Button type="submit" variant="filled" disabled={!canTest || !name} loading={connect.isPending}>
            {t('woo.connect')}
          </Button>
        </Group>
      </Stack>
    </form>
  );
}
