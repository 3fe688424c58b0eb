import { Button, Group, TextInput } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { subbucketChanges } from '../../../../api/orders/orderWorkflows';

export function NewSubbucketForm({ startsOpen }: { startsOpen: boolean }) {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(startsOpen);
  const [label, setLabel] = useState('');
  const { press, isPending, error } = useChange(subbucketChanges.create, {
    isForm: true,
    onDone({ label_bn }) {
      setLabel('');
      setIsOpen(false);
      showSuccessToast(label_bn);
    },
  });

  function save(event: FormEvent) {
    event.preventDefault();
    press(label.trim());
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
      <FailureAlert error={error} />
    </form>
  );
}

const focusNow = (input: HTMLInputElement | null) => input?.focus();
