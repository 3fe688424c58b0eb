import IconWallet from '@tabler/icons-react/icons/IconWallet';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../../common/office/Ltr';
import { formatTaka } from '../../../../../common/office/values/amounts';
import { maskedWalletCardNumber } from '../../../../api/staff/wallet';
import { useAuthStore } from '../../../../frame/session';
import classes from './Wallet.module.css';

/** The balance on a payment card. */
export function WalletCard({ balance, userName }: { balance: string; userName: string }) {
  const { t } = useTranslation();
  const userId = useAuthStore(({ claims }) => claims?.user_id ?? 0);
  return (
    <div className={classes.card}>
      <b className={classes.title}>
        Brimvale Wallet
        <IconWallet size={20} stroke={1.6} />
      </b>
      <span className={classes.chip} />
      <Ltr className={classes.number}>{maskedWalletCardNumber(userId)}</Ltr>
      <div className={classes.foot}>
        <div>
          <small>{t('wallet.cardHolder')}</small>
          <span className={classes.holder}>{userName.toUpperCase() || '—'}</span>
        </div>
        <div>
          <small>{t('wallet.balance')}</small>
          <b className={classes.balance}>
            <Ltr>{formatTaka(balance)}</Ltr>
          </b>
        </div>
      </div>
    </div>
  );
}
