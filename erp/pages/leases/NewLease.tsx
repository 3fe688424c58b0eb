import { SimpleGrid, TextInput } from '@mantine/core';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { showSuccessToast } from '../../../common/office/toasts';
import { ratePercentToFraction } from '../../api/books/rates';
import { leaseChanges } from '../../api/treasury/assets';
import { useTranslation } from '../../frame/useTranslation';
import { isValidAmount, normalizeAmount } from '../../shared/amounts';
import { DateField } from '../../shared/DateField';
import { FormDialog } from '../../shared/FormDialog';

const NEW = {
  name: '',
  monthly_payment: '',
  term_months: '12',
  percent: '0',
  start_on: '',
  end_on: '',
  note: '',
};

interface NewLeaseProps {
  opened: boolean;
  onClose(): void;
  isAllowed: boolean;
  onFailure(error: unknown): void;
}

export function NewLease({ opened, onClose, isAllowed, onFailure }: NewLeaseProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: NEW,
    change: leaseChanges.createLease,
    input: (_, { percent, ...values }) => ({
      ...values,
      monthly_payment: normalizeAmount(values.monthly_payment),
      term_months: Number(values.term_months),
      annual_discount_rate: ratePercentToFraction(percent) ?? '0.00000000',
      end_on: values.end_on || null,
    }),
    check: ({ name, monthly_payment, term_months, percent, start_on }) => ({
      name: name.trim() ? null : t('leases.validation.nameRequired'),
      monthly_payment:
        isValidAmount(monthly_payment) && Number(monthly_payment) > 0
          ? null
          : t('leases.validation.paymentRequired'),
      term_months: Number(term_months) >= 1 ? null : t('leases.validation.termRequired'),
      percent:
        ratePercentToFraction(percent) !== null && Number(percent) <= 100
          ? null
          : t('leases.validation.rateRange'),
      start_on: start_on ? null : t('leases.validation.startRequired'),
    }),
    onSaved() {
      showSuccessToast(t('leases.notifications.created'));
      onClose();
    },
    onFailure,
  });
  return (
    <FormDialog
      title={t('leases.modal.createTitle')}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.create')}
      isIncomplete={!isAllowed}
      isLong
    >
      <TextInput required data-autofocus label={t('common.field.name')} {...form.field('name')} />
      <SimpleGrid cols={{ base: 1, xs: 2 }}>
        <NumberField required label={t('leases.monthlyPayment')} {...form.field('monthly_payment')} />
        <NumberField decimals={0} required label={t('leases.term')} {...form.field('term_months')} />
        <NumberField
          required
          isPercent
          rightSection="%"
          decimals={6}
          label={t('leases.annualRate')}
          {...form.field('percent')}
        />
        <DateField required label={t('common.field.startDate')} {...form.field('start_on')} />
        <DateField label={t('common.field.endDate')} {...form.field('end_on')} />
        <TextInput label={t('common.field.memo')} {...form.field('note')} />
      </SimpleGrid>
    </FormDialog>
  );
}
