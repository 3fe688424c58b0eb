import type { CfoDashboard } from '../../api/books/reports';
import { useTranslation } from '../../frame/useTranslation';
import { AgingCard } from './AgingCard';
import classes from './DueAndOverdue.module.css';
import { MoneyAccounts } from './MoneyAccounts';
import { OverdueList } from './OverdueList';

interface DueAndOverdueProps {
  dashboard: CfoDashboard;
  /** The page whose translations are used. */
  page: 'dashboard' | 'analytics';
}

/** The money accounts, receivables and payables, and the most overdue documents. */
export function DueAndOverdue({ dashboard, page }: DueAndOverdueProps) {
  const { t } = useTranslation();
  const { cash_position, ar, ap, top_overdue } = dashboard;
  return (
    <>
      <div className={classes.position}>
        {cash_position.accounts.length > 0 && (
          <MoneyAccounts title={t(`${page}.mainAccounts`)} dashboard={dashboard} />
        )}
        <div className={classes.aging}>
          <AgingCard
            title={t(`${page}.arOutstanding`)}
            total={ar.total}
            bucketTotals={ar.bucket_totals}
            to="/invoices"
            page={page}
          />
          <AgingCard
            title={t(`${page}.apOutstanding`)}
            total={ap.total}
            bucketTotals={ap.bucket_totals}
            to="/ap?tab=aging"
            page={page}
          />
        </div>
      </div>
      <div className={classes.overdue}>
        <OverdueList title={t(`${page}.overdue.receivables`)} items={top_overdue.ar} kind="ar" page={page} />
        <OverdueList title={t(`${page}.overdue.payables`)} items={top_overdue.ap} kind="ap" page={page} />
      </div>
    </>
  );
}
