import { Switch } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { AmountInput } from '../../../../../common/office/AmountInput';
import { FormFrame } from '../../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { PageCard } from '../../../../../common/office/PageCard';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { type WalletSummary, walletChanges } from '../../../../api/staff/wallet';

export function WalletSettings({ wallet }: { wallet: WalletSummary }) {
  const { t } = useTranslation();
  const stored = Number(wallet.min_withdraw_amount);
  const form = useRecordForm({
    record: { least: stored as number | string, isEnabled: wallet.withdrawals_enabled },
    change: walletChanges.saveSettings,
    input: ({ least, isEnabled }) => ({
      ...(least && { min_withdraw_amount: String(least) }),
      ...(isEnabled !== undefined && { withdrawals_enabled: isEnabled }),
    }),
    onSaved: () => showSuccessToast(t('wallet.settingsSaved')),
  });
  const { least } = form.values;
  const isTooLittle = least !== '' && least !== stored && Number(least) < 1;
  return (
    <PageCard title={t('wallet.settings')}>
      <FormFrame isQuiet form={form} isIncomplete={isTooLittle} saveText={t('wallet.save')}>
        <AmountInput
          w={200}
          min={1}
          clampBehavior="none"
          label={t('wallet.minWithdraw')}
          {...form.field('least')}
          onBlur={() => least === '' && form.set({ least: stored })}
        />
        <Switch label={t('wallet.withdrawToggle')} {...form.field('isEnabled')} />
      </FormFrame>
    </PageCard>
  );
}
