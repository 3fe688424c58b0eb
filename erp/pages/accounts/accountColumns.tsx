import { Anchor, Badge, Text } from '@mantine/core';
import { createContext, type ReactNode, use } from 'react';
import { Link } from 'react-router';
import type { ListColumn } from '../../../common/office/table/list';
import { type Account, isForeignCurrency } from '../../api/books/chart';
import { t } from '../../frame/useTranslation';
import { ActiveBadge } from '../../shared/ActiveBadge';
import { maxDecimals } from '../../shared/figures/decimals';
import { reportPaths } from '../../shared/figures/reportPaths';
import { MoneyText } from '../../shared/MoneyText';
import { RowMark } from '../../shared/RowMark';
import classes from './accounts.module.css';

/** Data about the whole list that each row needs. */
export const chartOf = (accounts: readonly Account[]) => ({
  names: new Map(accounts.map(({ id, name }) => [id, name])),
  decimals: maxDecimals(accounts, ({ cached_balance }) => cached_balance),
  /** If so, each balance is labelled as taka. */
  hasCurrencies: accounts.some(({ currency_code }) => isForeignCurrency(currency_code)),
});
export const Page = createContext(chartOf([]));

const ACCOUNT_TYPE_COLORS: Record<string, string> = {
  asset: 'blue',
  liability: 'orange',
  equity: 'violet',
  income: 'teal',
  expense: 'red',
  off_balance: 'gray',
};
const colorOf = ({ acct_type }: Account) => ACCOUNT_TYPE_COLORS[acct_type] ?? 'gray';

const typeLabel = ({ acct_type }: Account) =>
  t(`coa.accounts.accountType.${acct_type}`, { defaultValue: acct_type });
/** Includes the currency of foreign accounts, as their balance is shown in taka. */
function kindLabel({ kind, currency_code }: Account) {
  const name = t(`coa.accounts.accountKind.${kind}`, { defaultValue: kind });
  return isForeignCurrency(currency_code) ? `${name} · ${currency_code}` : name;
}

/** Links to the account's postings. */
function Name({ account: { id, name, name_bn }, children }: { account: Account; children?: ReactNode }) {
  return (
    <Text component="div" fw={600} className={classes.name}>
      <Anchor component={Link} to={reportPaths.balance(id)} inherit>
        <bdi>{name}</bdi>
      </Anchor>
      {name_bn?.trim() && name_bn !== name && (
        <small>
          <bdi>{name_bn}</bdi>
        </small>
      )}
      {children}
    </Text>
  );
}

/** The code. On phones, which show a single column, the name is above it. */
function Code({ account }: { account: Account }) {
  return (
    <>
      <RowMark color={colorOf(account)} />
      <bdi dir="ltr" className={`${classes.code} ${classes.desk}`}>
        {account.code}
      </bdi>
      <div className={classes.phone}>
        <Name account={account}>
          <small>
            <bdi dir="ltr" className={classes.code}>
              {account.code}
            </bdi>{' '}
            · {typeLabel(account)} · {kindLabel(account)}
          </small>
        </Name>
      </div>
    </>
  );
}

function Parent({ id }: { id: number | null }) {
  const { names } = use(Page);
  return (
    <Text c="dimmed" component="span">
      <bdi>{id === null ? '—' : (names.get(id) ?? `#${id}`)}</bdi>
    </Text>
  );
}

function Balance({ account: { cached_balance } }: { account: Account }) {
  const { decimals, hasCurrencies } = use(Page);
  return (
    <bdi dir="ltr" className={classes.balance}>
      <MoneyText
        value={cached_balance}
        showSign
        decimals={decimals}
        {...(hasCurrencies && { suffix: 'BDT' })}
      />
    </bdi>
  );
}

const mark = (isMarked: boolean, color: string, label: string) =>
  isMarked ? <Badge color={color}>{label}</Badge> : '—';

export const ACCOUNT_COLUMNS: ListColumn<Account>[] = [
  {
    key: 'code',
    label: () => t('common.field.code'),
    width: 76,
    stays: 'start',
    phone: [1, 'start'],
    cell: (account) => <Code account={account} />,
  },
  {
    key: 'name',
    label: () => t('common.field.name'),
    width: 200,
    cell: (account) => <Name account={account} />,
  },
  {
    key: 'acct_type',
    label: () => t('common.field.type'),
    width: 110,
    cell: (account) => <Badge color={colorOf(account)}>{typeLabel(account)}</Badge>,
  },
  { key: 'kind', label: () => t('common.field.kind'), width: 120, cell: kindLabel },
  {
    key: 'parent',
    label: () => t('common.field.parent'),
    width: 122,
    cell: ({ parent }) => <Parent id={parent} />,
  },
  {
    key: 'is_money',
    label: () => t('common.field.money'),
    width: 76,
    cell: ({ is_money }) => mark(is_money, 'blue', t('coa.accounts.moneyBadge')),
  },
  {
    key: 'is_control',
    label: () => t('common.field.control'),
    width: 90,
    cell: ({ is_control }) => mark(is_control, 'orange', t('coa.accounts.controlBadge')),
  },
  {
    key: 'is_system',
    label: () => t('common.field.system'),
    width: 90,
    cell: ({ is_system }) => mark(is_system, 'red', t('coa.accounts.systemBadge')),
  },
  {
    key: 'cached_balance',
    label: () => t('common.field.balance'),
    width: 170,
    end: true,
    phone: [1, 'end'],
    cell: (account) => (
      <>
        <Balance account={account} />
        <div className={classes.phone}>{!account.active && <ActiveBadge active={account.active} />}</div>
      </>
    ),
  },
  {
    key: 'active',
    label: () => t('common.field.status'),
    width: 96,
    cell: (account) => <ActiveBadge active={account.active} />,
  },
];
