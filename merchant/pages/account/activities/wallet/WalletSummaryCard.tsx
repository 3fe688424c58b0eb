import { Badge, Button, Group, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconCash from '@tabler/icons-react/icons/IconCash';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../../common/office/Ltr';
import { PageCard } from '../../../../../common/office/PageCard';
import { formatTaka } from '../../../../../common/office/values/amounts';
import { type WalletSummary, WITHDRAWAL_STATUS_COLORS } from '../../../../api/staff/wallet';
import classes from './Wallet.module.css';
import { WalletCard } from './WalletCard';
import { WithdrawDialog } from './WithdrawDialog';

export function WalletSummaryCard({ wallet }: { wallet: WalletSummary }) {
  const { t } = useTranslation();
  const [isOpen, dialog] = useDisclosure();
  const { balance, min_withdraw_amount: minAmount, open_withdrawal: open } = wallet;
  const reason = !wallet.withdrawals_enabled
    ? t('wallet.withdrawDisabled')
    : open
      ? t('wallet.openRequestExists')
      : Number(balance) < Number(minAmount)
        ? t('wallet.belowMin', { min: formatTaka(minAmount) })
        : null;
  return (
    <PageCard>
      <div className={classes.summary}>
        <WalletCard balance={balance} userName={wallet.user_name} />
        <div className={classes.facts}>
          <div className={classes.sums}>
            {[
              [t('wallet.totalEarned'), wallet.total_credited],
              [t('wallet.totalWithdrawn'), wallet.total_debited],
              [t('wallet.minWithdraw'), minAmount],
            ].map(([label, amount]) => (
              <div key={label}>
                <span>{label}</span>
                <b>
                  <Ltr>{formatTaka(amount)}</Ltr>
                </b>
              </div>
            ))}
          </div>
          <Group gap="sm">
            <Button
              variant="filled"
              leftSection={<IconCash size={18} stroke={1.6} />}
              disabled={reason !== null}
              onClick={dialog.open}
            >
              {t('wallet.withdraw')}
            </Button>
            {reason && <Text c="dimmed">{reason}</Text>}
            {open && (
              <Badge color={WITHDRAWAL_STATUS_COLORS[open.status]}>
                {t('wallet.openRequest')}: {formatTaka(open.amount)} · {t(`wallet.status.${open.status}`)}
              </Badge>
            )}
          </Group>
        </div>
      </div>
      <WithdrawDialog wallet={wallet} opened={isOpen} onClose={dialog.close} />
    </PageCard>
  );
}
