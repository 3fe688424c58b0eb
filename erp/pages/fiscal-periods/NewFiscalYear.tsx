import { Select, SimpleGrid, TextInput } from '@mantine/core';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { showSuccessToast } from '../../../common/office/toasts';
import { useToday } from '../../../common/values/useToday';
import { periodChanges } from '../../api/books/periods';
import { useTranslation } from '../../frame/useTranslation';
import { FormDialog } from '../../shared/FormDialog';

/** Fiscal years in Bangladesh begin in January or July. */
const START_MONTHS = [
  { value: '1', label: 'January' },
  { value: '7', label: 'July' },
];

/** The service creates the months itself. */
export function NewFiscalYear({ opened, onClose }: { opened: boolean; onClose(): void }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { start_year: useToday().slice(0, 4), start_month: '1', label: '' },
    change: periodChanges.createFiscalYear,
    input: (_, { start_year, start_month, label }) => ({
      start_year: Number(start_year),
      start_month: Number(start_month),
      ...(label && { label }),
    }),
    check: ({ start_year }) => ({
      start_year: Number(start_year) > 1900 ? null : t('fiscal.create.validation.yearInvalid'),
    }),
    onSaved() {
      showSuccessToast(t('fiscal.notifications.yearCreated'));
      onClose();
    },
  });
  return (
    <FormDialog
      title={t('fiscal.create.title')}
      opened={opened}
      onClose={onClose}
      size={440}
      form={form}
      saveText={t('common.actions.create')}
    >
      <SimpleGrid cols={2}>
        <NumberField
          decimals={0}
          required
          data-autofocus
          label={t('fiscal.create.startYear')}
          {...form.field('start_year')}
        />
        <Select
          label={t('fiscal.create.startMonth')}
          data={START_MONTHS}
          allowDeselect={false}
          {...form.field('start_month')}
        />
      </SimpleGrid>
      <TextInput
        label={t('fiscal.create.label')}
        description={t('fiscal.create.labelDescription')}
        {...form.field('label')}
      />
    </FormDialog>
  );
}
