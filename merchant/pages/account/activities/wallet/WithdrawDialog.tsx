import { Modal, Select, Text, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { useScreenUpTo } from '../../../../../common/office/useScreenUpTo';
import { formatTaka } from '../../../../../common/office/values/amounts';
import { type WalletSummary, WITHDRAWAL_METHODS, walletChanges } from '../../../../api/staff/wallet';

interface WithdrawDialogProps {
  wallet: WalletSummary;
  opened: boolean;
  onClose: () => void;
}

const EMPTY = { amount: '', method: null as string | null, note: '' };

export function WithdrawDialog({ wallet, opened, onClose }: WithdrawDialogProps) {
  const { t } = useTranslation();
  const isNarrow = useScreenUpTo('uprightTablet');
  const balance = Number(wallet.balance);
  const minAmount = Number(wallet.min_withdraw_amount);
  const form = useRecordForm({
    record: EMPTY,
    change: walletChanges.withdraw,
    input: (_, { amount, method, note }) => ({ amount, ...(method && { method }), note }),
    onSaved() {
      showSuccessToast(t('wallet.withdrawRequested'));
      onClose();
    },
  });
  const amount = Number(form.values.amount);
  const isIncomplete = form.values.amount === '' || amount < minAmount || amount > balance;
  return (
    <Modal opened={opened} onClose={onClose} fullScreen={isNarrow} title={t('wallet.withdraw')}>
      <FormFrame form={form} isIncomplete={isIncomplete} saveText={t('wallet.submit')}>
        <Text c="dimmed">
          {t('wallet.withdrawHint', { balance: formatTaka(balance), min: formatTaka(minAmount) })}
        </Text>
        <NumberField
          data-autofocus
          decimals={2}
          min={minAmount}
          label={t('wallet.amount')}
          {...form.field('amount')}
          {...(amount > balance && { error: t('wallet.aboveBalance', { balance: formatTaka(balance) }) })}
        />
        <Select clearable label={t('wallet.method')} data={WITHDRAWAL_METHODS} {...form.field('method')} />
        <TextInput dir="auto" label={t('wallet.note')} {...form.field('note')} />
      </FormFrame>
    </Modal>
  );
}
