import { useTranslation } from '../../frame/useTranslation';
import { MoneyText } from '../MoneyText';
import { formatPrintedAmount, maxDecimals } from './decimals';

interface Balances {
  opening_balance: string;
  closing_balance: string;
  isPrinted?: boolean;
}

const ARROW = (
  <span className="erp-arrow" style={{ display: 'inline-block' }}>
    →
  </span>
);

/** The opening and closing balance of an account. */
export function BalanceSpan({ opening_balance, closing_balance, isPrinted }: Balances) {
  const { t } = useTranslation();
  const decimals = Math.max(
    2,
    maxDecimals([opening_balance, closing_balance], (balance) => balance),
  );
  const amount = (balance: string) =>
    isPrinted ? formatPrintedAmount(balance, decimals) : <MoneyText value={balance} />;
  return (
    <>
      {t('common.field.opening')} {amount(opening_balance)} {ARROW} {t('common.field.closing')}{' '}
      {amount(closing_balance)}
    </>
  );
}
