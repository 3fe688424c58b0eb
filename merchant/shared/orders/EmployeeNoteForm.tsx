import { Button, Select, Stack, Textarea } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/FailureAlert';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { EMPLOYEE_NOTE_PRESETS } from '../../api/orders/orderLabels';
import { orderChanges } from '../../api/orders/orders';

const NOTHING = { preset: null as string | null, note: '' };

/** Tells the colleagues something about an order, in own words or those that are needed all day. */
export function EmployeeNoteForm({ orderId }: { orderId: number }) {
  const { t } = useTranslation();
  const presets = EMPLOYEE_NOTE_PRESETS.map(({ value, labelKey }) => ({ value, label: t(labelKey) }));
  const { field, set, values, isPending, error, submit } = useRecordForm({
    record: NOTHING,
    change: orderChanges.addNote,
    staysOpen: true,
    input: (_, { note }) => ({ id: orderId, note: note.trim() }),
  });

  return (
    <Stack
      component="form"
      gap="sm"
      onSubmit={(event) => {
        event.preventDefault();
        submit();
      }}
    >
      <Select
        clearable
        label={t('orders.employeeNotePreset')}
        placeholder={t('orders.employeeNotePlaceholder')}
        data={presets}
        value={values.preset}
        onChange={(preset, option) => set({ preset, ...(option && { note: option.label }) })}
      />
      <Textarea
        autosize
        minRows={2}
        label={t('orders.employeeNote')}
        placeholder={t('orders.employeeNote')}
        {...field('note')}
      />
      <Button
        type="submit"
        size="xs"
        style={{ alignSelf: 'flex-end' }}
        disabled={!values.note.trim()}
        loading={isPending}
      >
        {t('orders.addEmployeeNote')}
      </Button>
      <FailureAlert error={error} />
    </Stack>
  );
}
