import { Select, SimpleGrid, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { getChoices } from '../../../common/office/form/getChoices';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { showSuccessToast } from '../../../common/office/toasts';
import { chartQueries } from '../../api/books/chart';
import { currencyQueries } from '../../api/books/currencies';
import { treasuryChanges } from '../../api/treasury/treasury';
import { useTranslation } from '../../frame/useTranslation';
import { formatRateAsPercent, isValidAmount } from '../../shared/amounts';
import { FormDialog } from '../../shared/FormDialog';
import { IdSelect } from '../../shared/pickers/IdSelect';

const START = {
  name: '',
  credit_limit: '',
  annual_interest_rate: '',
  currency_code: '',
  cash_account_id: null as number | null,
  loc_liability_account_id: null as number | null,
  interest_expense_account_id: null as number | null,
  note: '',
};

const ACCOUNTS = [
  ['cash_account_id', 'cashAccount', 'cashAccountRequired'],
  ['loc_liability_account_id', 'liabilityAccount', 'liabilityAccountRequired'],
  ['interest_expense_account_id', 'interestExpenseAccount', 'interestAccountRequired'],
] as const;

export function NewCreditLineDialog({ opened, onClose }: { opened: boolean; onClose(): void }) {
  const { t } = useTranslation();
  const accounts = getChoices(useQuery({ ...chartQueries.accounts(), enabled: opened }));
  const currencies = getChoices(useQuery({ ...currencyQueries.all(), enabled: opened }));
  const form = useRecordForm({
    record: START,
    change: treasuryChanges.createCreditLine,
    check: (line) => ({
      name: line.name.trim() ? null : t('loc.validation.nameRequired'),
      credit_limit:
        isValidAmount(line.credit_limit) && Number(line.credit_limit) > 0
          ? null
          : t('loc.validation.limitRequired'),
      currency_code: line.currency_code ? null : t('loc.validation.currencyRequired'),
      ...Object.fromEntries(
        ACCOUNTS.map(([name, , missing]) => [name, line[name] === null && t(`loc.validation.${missing}`)]),
      ),
    }),
    // `check` has made sure that all accounts are selected.
    input: (_, line) => line as typeof line & Record<(typeof ACCOUNTS)[number][0], number>,
    onSaved() {
      showSuccessToast(t('loc.notifications.created'));
      onClose();
    },
  });
  const { annual_interest_rate: rate } = form.values;
  const currency = form.field('currency_code');
  return (
    <FormDialog
      title={t('loc.modal.createTitle')}
      size={640}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.create')}
      isLong
    >
      <SimpleGrid cols={{ base: 1, sm: 2 }}>
        <TextInput label={t('common.field.name')} required data-autofocus {...form.field('name')} />
        <NumberField label={t('loc.creditLimit')} required {...form.field('credit_limit')} />
        <NumberField
          decimals={8}
          label={t('loc.annualRate')}
          description={t('loc.annualRateHint')}
          inputWrapperOrder={['label', 'input', 'description', 'error']}
          rightSectionWidth={84}
          // Shows immediately that an input of 12 means 1200%.
          rightSection={
            Number(rate) > 0 && (
              <Text size="xs" c="dimmed" dir="ltr">
                = {formatRateAsPercent(rate)}
              </Text>
            )
          }
          {...form.field('annual_interest_rate')}
        />
        <Select
          label={t('common.field.currency')}
          required
          data={currencies.all.map(({ code, name }) => ({ value: code, label: `${code} (${name})` }))}
          {...currencies.field}
          {...currency}
          value={currency.value || null}
          error={currency.error ?? currencies.field.error}
        />
      </SimpleGrid>
      {ACCOUNTS.map(([key, label]) => {
        const field = form.field(key);
        return (
          <IdSelect
            key={key}
            label={t(`loc.${label}`)}
            required
            choices={accounts.all.map(({ id, code, name, name_bn }) => ({
              id,
              label: `${code} — ${name}`,
              otherName: name_bn,
            }))}
            {...accounts.field}
            {...field}
            error={field.error ?? accounts.field.error}
          />
        );
      })}
      <TextInput label={t('common.field.note')} {...form.field('note')} />
    </FormDialog>
  );
}
