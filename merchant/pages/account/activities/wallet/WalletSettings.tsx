import { Switch } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../../common/office/NumberField';
import { PageCard } from '../../../../../common/office/PageCard';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { type WalletSummary, walletChanges } from '../../../../api/staff/wallet';

export function WalletSettings({ wallet }: { wallet: WalletSummary }) {
  const { t } = useTranslation();
  const stored = String(Number(wallet.min_withdraw_amount));
  const form = useRecordForm({
    record: { least: stored, isEnabled: wallet.withdrawals_enabled },
    change: walletChanges.saveSettings,
    input: ({ least, isEnabled }) => ({
      ...(least && { min_withdraw_amount: least }),
      ...(isEnabled !== undefined && { withdrawals_enabled: isEnabled }),
    }),
    onSaved: () => showSuccessToast(t('wallet.settingsSaved')),
  });
  const { least } = form.values;
  return (
    <PageCard title={t('wallet.settings')}>
      <FormFrame isQuiet form={form} saveText={t('wallet.save')}>
        <NumberField
          w={200}
          decimals={2}
          min={least === stored ? 0 : 1}
          label={t('wallet.minWithdraw')}
          {...form.field('least')}
          onBlur={() => least === '' && form.set({ least: stored })}
        />
        <Switch label={t('wallet.withdrawToggle')} {...form.field('isEnabled')} />
      </FormFrame>
    </PageCard>
  );
}
