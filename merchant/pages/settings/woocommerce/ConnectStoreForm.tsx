import { PasswordInput, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { type StoreAccess, type StoreConnection, storeChanges } from '../../../api/settings/storeConnections';
import { ConnectionForm } from '../shared/ConnectionForm';
import type { Outcome } from '../shared/Outcome';

/** Fields with names like `api_key` and `secret` are never stored while the user has to sign in again. */
const EMPTY = { name: '', url: '', api_key: '', secret: '' };

interface ConnectStoreFormProps {
  outcome: Outcome;
  onConnected: (store: StoreConnection) => void;
}

function toStoreAccess({ url, api_key, secret }: typeof EMPTY): StoreAccess {
  return {
    store_url: url.trim(),
    credentials: { consumer_key: api_key.trim(), consumer_secret: secret.trim() },
  };
}

export function ConnectStoreForm({ outcome, onConnected }: ConnectStoreFormProps) {
  const { t } = useTranslation();
  const test = useChange(storeChanges.test, {
    onDone: ({ message }) => outcome.succeed(message || t('woo.testOk')),
    onFailure: outcome.fail,
  });
  const form = useRecordForm({
    record: EMPTY,
    change: storeChanges.connect,
    input: (_, typed) => ({ ...toStoreAccess(typed), display_name: typed.name.trim() }),
    onSaved: onConnected,
    onFailure: outcome.fail,
  });
  const { name, url, api_key, secret } = form.values;
  const isComplete = [url, api_key, secret].every((text) => text.trim());
  const field = (member: keyof typeof EMPTY) => ({ autoComplete: 'off', ...form.field(member) });

  return (
    <ConnectionForm
      form={form}
      outcome={outcome}
      test={test}
      access={isComplete ? toStoreAccess(form.values) : null}
      isNamed={name.trim() !== ''}
      testText={t('woo.test')}
      connectText={t('woo.connect')}
    >
      <TextInput
        dir="auto"
        label={t('woo.displayName')}
        placeholder={t('woo.displayNameHint')}
        {...field('name')}
      />
      <TextInput
        type="url"
        dir="ltr"
        label={t('woo.storeUrl')}
        placeholder="https://shop.example.com"
        {...field('url')}
      />
      <PasswordInput label={t('woo.consumerKey')} {...field('api_key')} />
      <PasswordInput label={t('woo.consumerSecret')} {...field('secret')} />
    </ConnectionForm>
  );
}
