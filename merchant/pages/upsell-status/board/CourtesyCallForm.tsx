import { Button, Group, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { momentOf } from '../../../../common/values/days';
import { useToday } from '../../../../common/values/useToday';
import { upsellChanges } from '../../../api/sales/upsellStatus';

/** Schedules a courtesy call to an existing customer. */
export function CourtesyCallForm({ contactId, onClose }: { contactId: number; onClose: () => void }) {
  const { t } = useTranslation();
  const today = useToday();
  const [dueAt, setDueAt] = useState('');
  const schedule = useChange(upsellChanges.scheduleCall, { isForm: true, onDone: onClose });

  function submit(event: FormEvent) {
    event.preventDefault();
    if (dueAt) schedule.press({ contactId, dueAt: momentOf(dueAt) });
  }

  return (
    <form onSubmit={submit}>
      <Group align="flex-end" gap="sm">
        <TextInput
          type="datetime-local"
          autoFocus
          w={{ base: '100%', xs: 220 }}
          label={t('upsellStatus.courtesyCallDueAt')}
          // Earlier days are typing errors, but an earlier time today means that the call is due at once.
          min={`${today}T00:00`}
          value={dueAt}
          onChange={(event) => setDueAt(event.currentTarget.value)}
        />
        <Button type="submit" variant="filled" loading={schedule.isPending}>
          {t('common.save')}
        </Button>
        <Button onClick={onClose}>{t('common.cancel')}</Button>
      </Group>
      <FailureAlert error={schedule.error} />
    </form>
  );
}
