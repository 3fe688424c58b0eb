import { SimpleGrid, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { getChoices } from '../../../../common/office/form/getChoices';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../common/office/toasts';
import { useToday } from '../../../../common/values/useToday';
import { chartQueries } from '../../../api/books/chart';
import { type TreasuryLoan, treasuryChanges } from '../../../api/treasury/treasury';
import { useTranslation } from '../../../frame/useTranslation';
import { isValidAmount } from '../../../shared/amounts';
import { DateField } from '../../../shared/DateField';
import { FormDialog } from '../../../shared/FormDialog';
import { IdSelect } from '../../../shared/pickers/IdSelect';
import type { LoanDialogProps } from '../shared/loanDialog';

const START = { amount: '', payment_account_id: null as number | null, memo: '' };

/** Records a repayment, made or received through a money account. */
export function RepayDialog({ loan, manage, ...dialog }: LoanDialogProps & { loan: TreasuryLoan }) {
  const { t } = useTranslation();
  const accounts = getChoices(useQuery(chartQueries.accounts()));
  const form = useRecordForm({
    record: { ...START, transaction_date: useToday() },
    change: treasuryChanges.repayTreasuryLoan,
    check: ({ amount, payment_account_id, transaction_date }) => ({
      amount:
        (!(Number(amount) > 0) && t('common.validation.amountRequired')) ||
        (!isValidAmount(amount) && t('common.validation.invalidAmount')) ||
        null,
      payment_account_id: payment_account_id === null ? t('common.validation.accountRequired') : null,
      transaction_date: transaction_date ? null : t('common.validation.dateRequired'),
    }),
    input: (_, { memo, payment_account_id, ...repayment }) => ({
      id: loan.id,
      ...repayment,
      payment_account_id: payment_account_id as number,
      ...(memo.trim() && { memo: memo.trim() }),
    }),
    onSaved() {
      showSuccessToast(t('treasury.notifications.repaid'));
      dialog.onClose();
    },
    onFailure: manage.noteFailure,
  });
  const account = form.field('payment_account_id');
  return (
    <FormDialog
      title={t('treasury.detail.repayModalTitle', { name: loan.name })}
      {...dialog}
      form={form}
      saveText={t('common.actions.post')}
    >
      <SimpleGrid cols={{ base: 1, sm: 2 }}>
        <NumberField label={t('common.field.amount')} required data-autofocus {...form.field('amount')} />
        <DateField label={t('common.field.date')} required {...form.field('transaction_date')} />
      </SimpleGrid>
      <IdSelect
        label={t('common.field.account')}
        required
        choices={accounts.all
          .filter(({ is_money, active }) => is_money && active)
          .map(({ id, code, name, name_bn }) => ({ id, label: `${code} — ${name}`, otherName: name_bn }))}
        {...accounts.field}
        {...account}
        error={account.error ?? accounts.field.error}
      />
      <TextInput label={t('common.field.memo')} {...form.field('memo')} />
    </FormDialog>
  );
}
