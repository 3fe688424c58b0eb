import { SimpleGrid, Stack, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { getChoices } from '../../../common/office/form/getChoices';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { showSuccessToast } from '../../../common/office/toasts';
import { useToday } from '../../../common/values/useToday';
import { accountLabel, chartQueries, isForeignCurrency } from '../../api/books/chart';
import { currencyChanges } from '../../api/books/currencies';
import { useTranslation } from '../../frame/useTranslation';
import { isValidAmount, normalizeAmount } from '../../shared/amounts';
import { DateField } from '../../shared/DateField';
import mainActions from '../../shared/MainActions.module.css';
import { MoneyText } from '../../shared/MoneyText';
import { AccountSelect } from '../../shared/pickers/AccountSelect';
import { IdSelect } from '../../shared/pickers/IdSelect';

const START = {
  account_id: null as number | null,
  gain_loss_account_id: null as number | null,
  foreign_balance: '',
  rate: '',
  memo: '',
};

interface Result {
  difference: string;
  journal_entry_id?: number | null;
}

/** Revalues an account in a foreign currency at a new rate. The service posts the gain or loss. */
export default function FxRevaluationPage() {
  const { t } = useTranslation();
  const accounts = useQuery(chartQueries.accounts());
  const [result, setResult] = useState<Result>();
  const positiveAmountError = (text: string, notPositive: string) => {
    if (!(Number(text) > 0)) return notPositive;
    return isValidAmount(text.trim()) ? null : t('common.validation.invalidAmount');
  };
  const form = useRecordForm({
    record: { ...START, as_of: useToday() },
    name: 'revaluation',
    change: currencyChanges.createFxRevaluation,
    keepForNext: [],
    input: (_, values) => ({
      ...values,
      account_id: values.account_id as number,
      gain_loss_account_id: values.gain_loss_account_id as number,
      foreign_balance: normalizeAmount(values.foreign_balance.trim()),
      rate: normalizeAmount(values.rate.trim()),
    }),
    check: ({ account_id, gain_loss_account_id, as_of, foreign_balance, rate }) => ({
      account_id: account_id === null ? t('fx.validation.accountRequired') : null,
      gain_loss_account_id: gain_loss_account_id === null ? t('fx.validation.gainLossAccountRequired') : null,
      as_of: as_of ? null : t('common.validation.dateRequired'),
      foreign_balance: positiveAmountError(foreign_balance, t('fx.validation.foreignBalancePositive')),
      rate: positiveAmountError(rate, t('fx.validation.ratePositive')),
    }),
    onSaved(response) {
      showSuccessToast(t('fx.notifications.revalued'));
      setResult(response);
    },
  });
  const foreignAccounts = (accounts.data ?? []).filter(
    (one) => one.active && isForeignCurrency(one.currency_code),
  );
  const account = foreignAccounts.find(({ id }) => id === form.values.account_id);
  const accountField = form.field('account_id');

  return (
    <Stack className="erp-page">
      <PageHead title={t('fx.page.title')} note={t('fx.page.description')} />
      <PageCard>
        <FormFrame form={form} saveText={t('fx.actions.revalue')} footClassName={mainActions.actions}>
          <div>
            <IdSelect
              required
              label={t('fx.account')}
              choices={foreignAccounts.map((one) => ({
                id: one.id,
                label: `${accountLabel(one)} (${one.currency_code})`,
                otherName: one.name,
              }))}
              {...accountField}
              {...getChoices(accounts, accountField.error).field}
            />
            {/* Takes the same space without an account, so that nothing moves under the pointer. */}
            <Text size="sm" c="dimmed" mt={4} mih={21}>
              {account && (
                <>
                  {t('fx.currentBase')}: <MoneyText value={account.cached_balance} />
                </>
              )}
            </Text>
          </div>
          <AccountSelect
            required
            types={['income', 'expense']}
            label={t('fx.gainLossAccount')}
            {...form.field('gain_loss_account_id')}
          />
          <SimpleGrid cols={{ base: 1, xs: 3 }}>
            <DateField label={t('common.field.date')} {...form.field('as_of')} />
            <NumberField required label={t('fx.foreignBalance')} {...form.field('foreign_balance')} />
            <NumberField required label={t('fx.rate')} {...form.field('rate')} />
          </SimpleGrid>
          <TextInput label={t('common.field.memo')} {...form.field('memo')} />
        </FormFrame>
      </PageCard>
      {result && (
        <PageCard title={t('fx.result.title')}>
          <div role="status">
            <Text>
              {t('fx.result.difference')}: <MoneyText value={result.difference} showSign />
            </Text>
            <Text>
              {result.journal_entry_id
                ? `${t('fx.result.journalEntry')}: #${result.journal_entry_id}`
                : t('fx.result.noDifference')}
            </Text>
          </div>
        </PageCard>
      )}
    </Stack>
  );
}
