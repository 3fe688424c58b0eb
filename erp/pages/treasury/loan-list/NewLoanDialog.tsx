import { Select, SimpleGrid, Text, Textarea, TextInput } from '@mantine/core';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../common/office/toasts';
import { useToday } from '../../../../common/values/useToday';
import { ratePercentToFraction } from '../../../api/books/rates';
import { type TreasuryLoan, treasuryChanges } from '../../../api/treasury/treasury';
import { useTranslation } from '../../../frame/useTranslation';
import { isValidAmount, normalizeAmount } from '../../../shared/amounts';
import { DateField } from '../../../shared/DateField';
import { FormDialog } from '../../../shared/FormDialog';
import { PartySelect } from '../../../shared/pickers/PartySelect';
import type { LoanDialogProps } from '../shared/loanDialog';

const START = {
  name: '',
  direction: 'taken' as TreasuryLoan['direction'],
  counterparty_party_id: null as number | null,
  principal: '',
  rate_percent: '0',
  maturity_on: '',
  note: '',
};

/** Records the terms of a loan. The payment is entered elsewhere. */
export function NewLoanDialog({ opened, onClose, manage }: LoanDialogProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { ...START, start_on: useToday() },
    change: treasuryChanges.createTreasuryLoan,
    check: (loan) => ({
      name: loan.name.trim() ? null : t('common.validation.nameRequired'),
      counterparty_party_id:
        loan.counterparty_party_id === null ? t('treasury.newModal.validation.counterpartyRequired') : null,
      principal: isValidAmount(loan.principal) ? null : t('treasury.newModal.validation.principalInvalid'),
      rate_percent:
        ratePercentToFraction(loan.rate_percent) === null
          ? t('treasury.newModal.validation.rateInvalid')
          : null,
      start_on: loan.start_on ? null : t('treasury.newModal.validation.startDateRequired'),
    }),
    input: (_, loan) => ({
      name: loan.name.trim(),
      direction: loan.direction,
      counterparty_party_id: loan.counterparty_party_id as number,
      principal: normalizeAmount(loan.principal),
      annual_interest_rate: ratePercentToFraction(loan.rate_percent) ?? '',
      start_on: loan.start_on,
      maturity_on: loan.maturity_on || null,
      ...(loan.note.trim() && { note: loan.note.trim() }),
    }),
    onSaved({ name }) {
      showSuccessToast(t('treasury.notifications.created', { name }));
      onClose();
    },
    onFailure: manage.noteFailure,
  });
  return (
    <FormDialog
      title={t('treasury.newModal.title')}
      size={640}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.create')}
      isIncomplete={!manage.allowed}
      isLong
    >
      <Text c="dimmed">{t('treasury.newModal.alert')}</Text>
      <SimpleGrid cols={{ base: 1, sm: 2 }}>
        <TextInput label={t('common.field.name')} required data-autofocus {...form.field('name')} />
        <Select
          label={t('common.field.direction')}
          required
          data={(['taken', 'given'] as const).map((value) => ({
            value,
            label: t(`treasury.direction.${value}`),
          }))}
          {...form.field('direction')}
        />
        <PartySelect
          label={t('treasury.newModal.labels.counterparty')}
          placeholder={t('treasury.newModal.labels.counterpartyPlaceholder')}
          required
          {...form.field('counterparty_party_id')}
        />
        <NumberField label={t('common.field.principal')} required {...form.field('principal')} />
        <NumberField
          isPercent
          decimals={6}
          label={t('treasury.newModal.labels.annualInterestRate')}
          description={t('treasury.newModal.labels.rateHint')}
          inputWrapperOrder={['label', 'input', 'description', 'error']}
          {...form.field('rate_percent')}
        />
        <DateField label={t('treasury.newModal.labels.startDate')} required {...form.field('start_on')} />
        <DateField label={t('treasury.newModal.labels.maturityDate')} {...form.field('maturity_on')} />
      </SimpleGrid>
      <Textarea label={t('common.field.note')} autosize minRows={2} {...form.field('note')} />
    </FormDialog>
  );
}
