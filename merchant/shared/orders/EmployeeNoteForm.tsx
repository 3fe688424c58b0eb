import { Button, Select, Stack, Textarea } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/FailureAlert';
import { useChange } from '../../../common/office/calls/useChange';
import { useKeptState } from '../../../common/session/useKeptState';
import { useKeptWish } from '../../../common/session/useKeptWish';
import { EMPLOYEE_NOTE_PRESETS } from '../../api/orders/orderLabels';
import { orderChanges } from '../../api/orders/orders';

/** Tells the colleagues something about an order, in own words or those that are needed all day. */
export function EmployeeNoteForm({ orderId }: { orderId: number }) {
  const { t } = useTranslation();
  const [preset, setPreset] = useState<string | null>(null);
  const name = `note ${orderId}`;
  const [note, setNote] = useKeptState(name, '');
  const presets = EMPLOYEE_NOTE_PRESETS.map(({ value, labelKey }) => ({ value, label: t(labelKey) }));

  const { press, isPending, error } = useChange(orderChanges.addNote, {
    isForm: 'staysOpen',
    wish: useKeptWish(() => name),
    onDone(_, sent) {
      setPreset(null);
      // What has been typed meanwhile is the next note.
      setNote((typed) => (typed.trim() === sent.note ? '' : typed));
    },
  });

  return (
    <Stack
      component="form"
      gap="sm"
      onSubmit={(event) => {
        event.preventDefault();
        press({ id: orderId, note: note.trim() });
      }}
    >
      <Select
        clearable
        label={t('orders.employeeNotePreset')}
        placeholder={t('orders.employeeNotePlaceholder')}
        data={presets}
        value={preset}
        onChange={(value, option) => {
          setPreset(value);
          if (option) setNote(option.label);
        }}
      />
      <Textarea
        autosize
        minRows={2}
        label={t('orders.employeeNote')}
        placeholder={t('orders.employeeNote')}
        value={note}
        onChange={(event) => setNote(event.currentTarget.value)}
      />
      <Button
        type="submit"
        size="xs"
        style={{ alignSelf: 'flex-end' }}
        disabled={!note.trim()}
        loading={isPending}
      >
        {t('orders.addEmployeeNote')}
      </Button>
      <FailureAlert error={error} />
    </Stack>
  );
}
