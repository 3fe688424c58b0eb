import IconCash from '@tabler/icons-react/icons/IconCash';
import IconTrendingDown from '@tabler/icons-react/icons/IconTrendingDown';
import IconTrendingUp from '@tabler/icons-react/icons/IconTrendingUp';
import type { CfoDashboard } from '../../api/books/reports';
import { useTranslation } from '../../frame/useTranslation';
import { MoneyText } from '../MoneyText';
import { formatDateRange } from './formatDateRange';
import { KpiCard } from './KpiCard';
import { reportPaths } from './reportPaths';

interface CashAndNetProps {
  dashboard: Pick<CfoDashboard, 'as_of' | 'cash_position' | 'pnl_this_month'>;
  /** The page whose translations are used. */
  page: 'dashboard' | 'analytics';
}

/** The cash position and the net income of the month so far. Each links to its report. */
export function CashAndNet({ dashboard: { as_of, cash_position, pnl_this_month }, page }: CashAndNetProps) {
  const { t } = useTranslation();
  const { date_from, date_to, net_income } = pnl_this_month;
  const isLoss = Number(net_income) < 0;
  const isShort = Number(cash_position.total) < 0;
  const Trend = isLoss ? IconTrendingDown : IconTrendingUp;
  return (
    <>
      <KpiCard
        label={t(`${page}.summary.cashBankTotal`)}
        hint={t(`${page}.asOf`, { date: as_of })}
        value={<MoneyText value={cash_position.total} suffix="BDT" tone={isShort ? 'negative' : 'neutral'} />}
        to={reportPaths.report('cash_book', { date_from, date_to: as_of })}
        icon={<IconCash size={18} stroke={1.6} />}
        iconColor="ocean"
      />
      <KpiCard
        label={t(`${page}.summary.thisMonthsNet`)}
        hint={formatDateRange({ date_from, date_to })}
        value={<MoneyText value={net_income} suffix="BDT" showSign tone={isLoss ? 'negative' : 'positive'} />}
        to={reportPaths.report('pnl', { date_from, date_to })}
        icon={<Trend size={18} stroke={1.6} />}
        iconColor={isLoss ? 'red' : 'green'}
      />
    </>
  );
}
