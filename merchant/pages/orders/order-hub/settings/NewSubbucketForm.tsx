import { Button, Group, TextInput } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { orderKeys } from '../../../../api/orders';
import { createIncompleteSubbucket } from '../../../../api/orderWorkflows';

interface NewSubbucketFormProps {
  startsOpen: boolean;
  onFailure: (message: string | null) => void;
}

export function NewSubbucketForm({ startsOpen, onFailure }: NewSubbucketFormProps) {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(startsOpen);
  const [label, setLabel] = useState('');
  const { mutate, isPending } = useSentChange(createIncompleteSubbucket, {
    touches: [orderKeys.incompleteSubbuckets()],
    onFailure,
    onDone({ label_bn }) {
      setLabel('');
      setIsOpen(false);
      showSuccessToast(label_bn);
    },
  });

  function save(event: FormEvent) {
    event.preventDefault();
    mutate(label.trim());
  }

  if (!isOpen) {
    return (
      <Button
        leftSection={<IconPlus size={16} stroke={1.6} />}
        style={{ alignSelf: 'start' }}
        onClick={() => setIsOpen(true)}
      >
        {t('orders.addNewIncompleteStatus')}
      </Button>
    );
  }
  return (
    <form onSubmit={save}>
      <Group align="end" gap="sm" wrap="nowrap">
        <TextInput
          ref={focusNow}
          data-autofocus
          flex={1}
          label={t('orders.addIncompleteSubbucketLabel')}
          description={t('orders.addIncompleteSubbucketHint')}
          value={label}
          disabled={isPending}
          onChange={(event) => setLabel(event.currentTarget.value)}
        />
        <Button type="submit" variant="light" color="teal" loading={isPending} disabled={!label.trim()}>
          {t('common.save')}
        </Button>
      </Group>
    </form>
  );
}

const focusNow = (input: HTMLInputElement | null) => input?.focus();
