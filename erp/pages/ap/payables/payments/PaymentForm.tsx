import { Card, Checkbox, Select, Text, TextInput } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { FailureAlert } from '../../../../../common/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { FormFrame } from '../../../../../common/office/form/FormFrame';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { isRefusal } from '../../../../../common/sendOnce';
import { useKeptState } from '../../../../../common/session/useKeptState';
import { useToday } from '../../../../../common/useToday';
import { accountLabel, chartQueries, isMoneyAccount, USUAL_ACCOUNT } from '../../../../api/books/chart';
import {
  changedBillsOf,
  PAYMENT_METHODS,
  type PaymentMethod,
  type PaymentRun,
  type ProposalBill,
  paymentRunChanges,
} from '../../../../api/purchases/paymentRuns';
import { readDay } from '../../../../api/readDay';
import { useTranslation } from '../../../../frame/useTranslation';
import { formatDecimal } from '../../../../shared/amounts';
import { DateField } from '../../../../shared/DateField';
import { AccountSelect } from '../../../../shared/pickers/AccountSelect';
import { paymentMethodLabel } from '../../shared/billLabels';
import { ChangedBills } from './ChangedBills';
import classes from './PaymentsTab.module.css';
import { isWrongAmount, NOTHING, paymentsOf, type Ticks } from './selection';
import { useVendorChecks } from './useVendorChecks';
import { VendorWarnings } from './VendorWarnings';

interface PaymentFormProps {
  /** The bills of the list, once they are known. */
  listed: readonly ProposalBill[] | undefined;
  ticks: Ticks;
  onTicks(change: (ticks: Ticks) => Ticks): void;
  threshold: string;
  onRun(run: PaymentRun): void;
}

/** How the ticked bills are paid. */
export function PaymentForm({ listed, ticks, onTicks, threshold, onRun }: PaymentFormProps) {
  const { t } = useTranslation();
  const now = useToday();
  const [typed, setForm] = useKeptState('payment run', {
    /** Empty for today's, whichever that is by then. */
    run_date: '',
    payment_method: 'beftn' as PaymentMethod,
    cash_account_id: null as number | null,
    apply_withholding: true,
    allow_on_account: true,
    memo: '',
  });
  /** Until its answer: pressed again after midnight, it is still the same run. */
  const [pressedDay, setPressedDay] = useState('');
  const form = { ...typed, run_date: typed.run_date || pressedDay || now };
  const [problem, setProblem] = useState('');
  const change = (changes: Partial<typeof form>) => setForm((now) => ({ ...now, ...changes }));

  const accounts = (useQuery(chartQueries.accounts()).data ?? []).filter(
    (account) => account.active && isMoneyAccount(account),
  );
  const usual = accounts.find((account) => accountLabel(account).startsWith(USUAL_ACCOUNT)) ?? accounts[0];
  const cash_account_id = form.cash_account_id ?? usual?.id ?? null;

  const { applications, seen, total } = paymentsOf(ticks);
  const checks = useVendorChecks(ticks, listed, form);
  const hidden = listed
    ? [...ticks.keys()].filter((id) => !listed.some(({ bill_id }) => bill_id === id)).length
    : 0;

  const create = useChange(paymentRunChanges.createPaymentRun, {
    isForm: 'staysOpen',
    onDone(run) {
      const { id, status } = run;
      if (status === 'pending_approval')
        notifications.show({
          color: 'yellow',
          message: t('ap.payments.awaitingApproval', { id, threshold }),
        });
      else if (status === 'posted') showSuccessToast(t('ap.payments.createdAndPosted', { id }));
      else showSuccessToast(t('ap.payments.runStatusMessage', { id, status }));
      onTicks(() => NOTHING);
      // Both were for this run.
      change({ run_date: '', memo: '' });
      setPressedDay('');
      onRun(run);
    },
    onFailure(error) {
      if (isRefusal(error)) setPressedDay('');
    },
  });
  const changed = changedBillsOf(create.error);

  function pay() {
    const wrong =
      (applications.length === 0 && t('ap.payments.selectAtLeastOneBill')) ||
      ([...ticks.values()].some(({ amount }) => isWrongAmount(amount)) &&
        t('common.validation.invalidAmount')) ||
      '';
    setProblem(wrong);
    if (wrong || cash_account_id === null) return;
    const { memo, ...rest } = form;
    setPressedDay(form.run_date);
    create.press({
      ...rest,
      cash_account_id,
      ...(memo.trim() && { memo: memo.trim() }),
      applications,
      seen,
    });
  }

  return (
    <Card padding={20} className={classes.card}>
      <FormFrame
        isLong
        form={{
          submit: pay,
          isPending: create.isPending,
          error: changed.length > 0 ? null : problem || create.error,
        }}
        saveText={t('ap.payments.createAndPostRun')}
        footClassName={classes.foot}
        isIncomplete={
          ticks.size === 0 || cash_account_id === null || !readDay(form.run_date) || !checks.canBePaid
        }
      >
        <div className={classes.pair}>
          <DateField
            label={t('ap.payments.runDate')}
            value={form.run_date}
            onChange={(day) => change({ run_date: day })}
            error={!form.run_date && t('common.validation.dateRequired')}
          />
          <Select
            label={t('common.field.method')}
            data={PAYMENT_METHODS.map((value) => ({ value, label: paymentMethodLabel(value) }))}
            value={form.payment_method}
            onChange={(method) => method && change({ payment_method: method as PaymentMethod })}
          />
        </div>
        <AccountSelect
          money
          required
          withAsterisk={false}
          label={t('ap.payments.cashBankAccount')}
          value={cash_account_id}
          onChange={(id) => change({ cash_account_id: id })}
        />
        <Checkbox
          label={t('ap.payments.deductWithholding')}
          checked={form.apply_withholding}
          onChange={(event) => change({ apply_withholding: event.currentTarget.checked })}
        />
        <Checkbox
          label={t('ap.payments.excessOnAccount')}
          checked={form.allow_on_account}
          onChange={(event) => change({ allow_on_account: event.currentTarget.checked })}
        />
        <TextInput
          dir="auto"
          label={t('common.field.memo')}
          value={form.memo}
          onChange={(event) => change({ memo: event.currentTarget.value })}
        />
        <VendorWarnings checks={checks} method={form.payment_method} />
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
        {changed.length > 0 && <ChangedBills changed={changed} ticks={ticks} onTicks={onTicks} />}
      </FormFrame>
    </Card>
  );
}
