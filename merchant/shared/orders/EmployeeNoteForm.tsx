import { Select, Stack, Textarea } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFailure, FormFrame } from '../../../common/office/form/FormFrame';
import { SubmitButton } from '../../../common/office/form/SubmitButton';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { EMPLOYEE_NOTE_PRESETS } from '../../api/orders/orderLabels';
import { orderChanges } from '../../api/orders/orders';

const EMPTY_NOTE = { preset: null as string | null, note: '' };

/** Adds a note for colleagues to an order, as free text or from frequently used presets. */
export function EmployeeNoteForm({ orderId }: { orderId: number }) {
  const { t } = useTranslation();
  const presets = EMPLOYEE_NOTE_PRESETS.map(({ value, labelKey }) => ({ value, label: t(labelKey) }));
  const form = useRecordForm({
    record: EMPTY_NOTE,
    change: orderChanges.addNote,
    keepForNext: [],
    input: (_, { note }) => ({ id: orderId, note: note.trim() }),
  });
  const { preset, note } = form.values;

  return (
    <FormFrame isBare form={form} isIncomplete={!note.trim()}>
      <Stack gap="sm">
        <Select
          clearable
          label={t('orders.employeeNotePreset')}
          placeholder={t('orders.employeeNotePlaceholder')}
          data={presets}
          value={preset}
          onChange={(chosen, option) => form.set({ preset: chosen, ...(option && { note: option.label }) })}
        />
        <Textarea
          autosize
          minRows={2}
          label={t('orders.employeeNote')}
          placeholder={t('orders.employeeNote')}
          {...form.field('note')}
        />
        <SubmitButton size="xs" variant="default" style={{ alignSelf: 'flex-end' }}>
          {t('orders.addEmployeeNote')}
        </SubmitButton>
        <FormFailure form={form} />
      </Stack>
    </FormFrame>
  );
}
