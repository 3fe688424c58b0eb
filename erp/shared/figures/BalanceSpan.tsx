import { useTranslation } from '../../frame/useTranslation';
import { MoneyText } from '../MoneyText';

interface Balances {
  opening_balance: string;
  closing_balance: string;
}

const ARROW = (
  <span className="erp-arrow" style={{ display: 'inline-block' }}>
    →
  </span>
);

/** From which balance an account came to which. */
export function BalanceSpan({ opening_balance, closing_balance }: Balances) {
  const { t } = useTranslation();
  return (
    <>
      {t('common.field.opening')} <MoneyText value={opening_balance} /> {ARROW} {t('common.field.closing')}{' '}
      <MoneyText value={closing_balance} />
    </>
  );
}
