import { ThemeIcon } from '@mantine/core';
import { Link } from 'react-router';
import { PageCard } from '../../../common/office/PageCard';
import type { CfoDashboard } from '../../api/books/reports';
import { MoneyText } from '../MoneyText';
import { StatusBadge } from '../StatusBadge';
import { maxDecimals } from './decimals';
import { humanizeCode } from './humanizeCode';
import classes from './MoneyAccounts.module.css';
import { moneyKindStyle } from './moneyKindStyle';
import { reportPaths } from './reportPaths';

interface MoneyAccountsProps {
  title: string;
  dashboard: Pick<CfoDashboard, 'cash_position' | 'pnl_this_month' | 'as_of'>;
}

/** The money accounts with their balances. Each links to its ledger of the month. */
export function MoneyAccounts({ title, dashboard }: MoneyAccountsProps) {
  const { accounts } = dashboard.cash_position;
  const decimals = maxDecimals(accounts, ({ balance }) => balance);
  const range = { date_from: dashboard.pnl_this_month.date_from, date_to: dashboard.as_of };
  return (
    <PageCard title={title}>
      <ul className={classes.list}>
        {accounts.map(({ account_id, name, code, kind, balance }) => {
          const { color, Icon } = moneyKindStyle(kind);
          return (
            <li key={account_id}>
              <Link to={reportPaths.ledger(account_id, range)} className={classes.account}>
                <ThemeIcon variant="light" color={color} size={30} aria-hidden>
                  <Icon size={16} stroke={1.6} />
                </ThemeIcon>
                <span className={classes.name}>
                  <bdi>{name}</bdi>
                  <bdi dir="ltr">{code}</bdi>
                </span>
                <StatusBadge status={kind} label={humanizeCode(kind)} className={classes.kind} />
                <span className={classes.balance}>
                  <MoneyText
                    value={balance}
                    tone={Number(balance) < 0 ? 'negative' : 'neutral'}
                    decimals={decimals}
                  />
                </span>
              </Link>
            </li>
          );
        })}
      </ul>
    </PageCard>
  );
}
