import { Button, Group, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type BoardModule, bucketChanges } from '../../../api/sales/statusDefinitions';
import { SettingsBox } from './SettingsBox';

interface NewBucketFormProps {
  module: BoardModule;
  onCreated: (code: string) => void;
}

/** Adds a bucket. The service generates its code. */
export function NewBucketForm({ module, onCreated }: NewBucketFormProps) {
  const { t } = useTranslation();
  const [label, setLabel] = useState('');
  const create = useChange(bucketChanges.create, {
    isForm: true,
    onDone({ code }) {
      showSuccessToast(t('upsellStatus.statusCreated'));
      setLabel('');
      onCreated(code);
    },
  });

  function submit(event: FormEvent) {
    event.preventDefault();
    if (label.trim()) create.press({ module, label_bn: label.trim() });
  }

  return (
    <SettingsBox title={t('upsellStatus.addStatus')}>
      <form onSubmit={submit}>
        <Group gap="xs" wrap="nowrap">
          <TextInput
            flex={1}
            dir="auto"
            aria-label={t('upsellStatus.addStatus')}
            placeholder={t('upsellStatus.newStatusPlaceholder')}
            value={label}
            onChange={(event) => setLabel(event.currentTarget.value)}
          />
          <Button type="submit" disabled={!label.trim()} loading={create.isPending}>
            {t('common.add')}
          </Button>
        </Group>
      </form>
      <FailureAlert error={create.error} />
    </SettingsBox>
  );
}
