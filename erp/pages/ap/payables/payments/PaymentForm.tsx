import { Card, Checkbox, Select, Text, TextInput } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { useQuery } from '@tanstack/react-query';
import { useLayoutEffect, useState } from 'react';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { FormFrame } from '../../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { useToday } from '../../../../../common/values/useToday';
import {
  accountLabel,
  chartQueries,
  DEFAULT_ACCOUNT_CODE,
  isMoneyAccount,
} from '../../../../api/books/chart';
import {
  changedBillsOf,
  PAYMENT_METHODS,
  type PaymentMethod,
  type PaymentRun,
  type ProposalBill,
  paymentRunChanges,
} from '../../../../api/purchases/paymentRuns';
import { useTranslation } from '../../../../frame/useTranslation';
import { formatDecimal } from '../../../../shared/amounts';
import { DateField } from '../../../../shared/DateField';
import { AccountSelect } from '../../../../shared/pickers/AccountSelect';
import { paymentMethodLabel } from '../../shared/billLabels';
import { ChangedBills } from './ChangedBills';
import classes from './PaymentsTab.module.css';
import { type BillSelection, isWrongAmount, paymentsOf, withoutPaidBills } from './selection';
import { useVendorChecks } from './useVendorChecks';
import { VendorWarnings } from './VendorWarnings';

interface PaymentFormProps {
  /** The bills of the list, once it is loaded. */
  listed: readonly ProposalBill[] | undefined;
  ticks: BillSelection;
  onSelect(change: (ticks: BillSelection) => BillSelection): void;
  threshold: string;
  /** Locks the selection during the request, as a change would only affect the next run. */
  onPending(isPending: boolean): void;
  onRun(run: PaymentRun): void;
}

/** The form for paying the selected bills. */
export function PaymentForm({ listed, ticks, onSelect, threshold, onPending, onRun }: PaymentFormProps) {
  const { t } = useTranslation();
  const [problem, setProblem] = useState('');
  const accounts = (useQuery(chartQueries.accounts()).data ?? []).filter(
    (account) => account.active && isMoneyAccount(account),
  );
  const defaultAccount =
    accounts.find((account) => accountLabel(account).startsWith(DEFAULT_ACCOUNT_CODE)) ?? accounts[0];
  const { applications, seen, total } = paymentsOf(ticks);
  const hidden = listed
    ? [...ticks.keys()].filter((id) => !listed.some(({ bill_id }) => bill_id === id)).length
    : 0;

  const form = useRecordForm({
    record: {
      run_date: useToday(),
      payment_method: 'beftn' as PaymentMethod,
      cash_account_id: defaultAccount?.id ?? null,
      apply_withholding: true,
      allow_on_account: true,
      memo: '',
    },
    name: 'payment run',
    change: paymentRunChanges.createPaymentRun,
    check: ({ run_date }) => ({ run_date: run_date ? null : t('common.validation.dateRequired') }),
    input: (_, { memo, ...run }) => ({
      ...run,
      cash_account_id: Number(run.cash_account_id),
      ...(memo.trim() && { memo: memo.trim() }),
      applications,
      seen,
    }),
    onSaved(run) {
      const { id, status, applications } = run;
      if (status === 'pending_approval')
        notifications.show({
          color: 'yellow',
          message: t('ap.payments.awaitingApproval', { id, threshold }),
        });
      else if (status === 'posted') showSuccessToast(t('ap.payments.createdAndPosted', { id }));
      else showSuccessToast(t('ap.payments.runStatusMessage', { id, status }));
      onSelect((ticks) => withoutPaidBills(ticks, applications));
      // Keeps the options for the next run, but resets the date and the memo.
      const { payment_method, cash_account_id, apply_withholding, allow_on_account } = form.values;
      form.set({ payment_method, cash_account_id, apply_withholding, allow_on_account });
      onRun(run);
    },
  });
  const { isPending } = form;
  useLayoutEffect(() => onPending(isPending), [onPending, isPending]);
  const checks = useVendorChecks(ticks, listed, form.values);
  const changed = changedBillsOf(form.error);

  function pay() {
    const error =
      (applications.length === 0 && t('ap.payments.selectAtLeastOneBill')) ||
      ([...ticks.values()].some(({ amount }) => isWrongAmount(amount)) &&
        t('common.validation.invalidAmount')) ||
      '';
    setProblem(error);
    if (!error) form.submit();
  }

  return (
    <Card padding={20} className={classes.card} inert={isPending}>
      <FormFrame
        isLong
        form={{ ...form, submit: pay, error: changed.length > 0 ? null : problem || form.error }}
        saveText={t('ap.payments.createAndPostRun')}
        footClassName={classes.foot}
        isIncomplete={ticks.size === 0 || form.values.cash_account_id === null || !checks.canBePaid}
      >
        <div className={classes.pair}>
          <DateField label={t('ap.payments.runDate')} {...form.field('run_date')} />
          <Select
            label={t('common.field.method')}
            allowDeselect={false}
            data={PAYMENT_METHODS.map((value) => ({ value, label: paymentMethodLabel(value) }))}
            {...form.field('payment_method')}
          />
        </div>
        <AccountSelect
          money
          required
          withAsterisk={false}
          label={t('ap.payments.cashBankAccount')}
          {...form.field('cash_account_id')}
        />
        <Checkbox label={t('ap.payments.deductWithholding')} {...form.field('apply_withholding')} />
        <Checkbox label={t('ap.payments.excessOnAccount')} {...form.field('allow_on_account')} />
        <TextInput dir="auto" label={t('common.field.memo')} {...form.field('memo')} />
        <VendorWarnings checks={checks} method={form.values.payment_method} />
        <FailureAlert error={checks.error} onRetry={checks.retry} />
        {ticks.size > 0 && (
          <Text fw={600} aria-live="polite">
            {t('ap.payments.selectionSummary', { count: ticks.size, total: formatDecimal(total) })}
            {hidden > 0 && (
              <Text span c="orange" fw={600} display="block">
                {t('ap.payments.selectionHidden', { count: hidden })}
              </Text>
            )}
          </Text>
        )}
        {changed.length > 0 && <ChangedBills changed={changed} ticks={ticks} onSelect={onSelect} />}
      </FormFrame>
    </Card>
  );
}
