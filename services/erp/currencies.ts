import { addMonths, type Day, monthStart, today } from '../../common/values/days';
import { hasSamples, type Store, table } from '../core/store';
import type { Account } from './accounts';
import { balanceOn, journal, type Posting, post, type Source, sortByDate } from './journal';
import type { Money } from './money';
import { requireOpenDay } from './periods';

export const CURRENCIES = [
  { code: 'BDT', name: 'Bangladeshi Taka' },
  { code: 'USD', name: 'US Dollar' },
  { code: 'EUR', name: 'Euro' },
  { code: 'INR', name: 'Indian Rupee' },
  { code: 'AED', name: 'UAE Dirham' },
  { code: 'SGD', name: 'Singapore Dollar' },
  { code: 'GBP', name: 'Pound Sterling' },
];

export const RATE_TYPES = ['spot', 'monthly_avg', 'historical', 'custom'] as const;

export interface ExchangeRate {
  id: number;
  base_code: string;
  quote_code: string;
  rate_date: Day;
  rate: string;
  rate_type: (typeof RATE_TYPES)[number];
  source: string;
}

/** A tenant's exchange rates. */
export const exchangeRates = table((tenant): ExchangeRate[] => {
  const rate = (base_code: string, rate_date: Day, value: number, rate_type: ExchangeRate['rate_type']) => ({
    id: tenant.next('exchange-rate'),
    base_code,
    quote_code: 'BDT',
    rate_date,
    rate: value.toFixed(4),
    rate_type,
    source: rate_type === 'custom' ? 'manual' : 'Bangladesh Bank',
  });
  const day = today();
  const months = Array.from({ length: 12 }, (_, back) => addMonths(monthStart(day), -back));
  return [
    rate('USD', day, 122.45, 'spot'),
    rate('EUR', day, 141.2, 'spot'),
    rate('INR', day, 1.43, 'spot'),
    rate('AED', day, 33.34, 'spot'),
    ...months.map((month, back) => rate('USD', month, 122.3 - back * 0.15, 'monthly_avg')),
    rate('USD', addMonths(day, -20), 116, 'historical'),
    // A manually entered rate.
    ...(hasSamples(tenant) ? [rate('USD', months[1] as Day, 121.9, 'custom')] : []),
  ];
});

/** Sets a rate, replacing the one with the same pair, type and day. */
export function setRate(tenant: Store, fields: Omit<ExchangeRate, 'id'>): void {
  const all = tenant.get(exchangeRates);
  const existing = all.find(
    (one) =>
      one.base_code === fields.base_code &&
      one.quote_code === fields.quote_code &&
      one.rate_date === fields.rate_date &&
      one.rate_type === fields.rate_type,
  );
  if (existing) Object.assign(existing, fields);
  else all.push({ id: tenant.next('exchange-rate'), ...fields });
}

/** Revalues an account in a foreign currency to a day's rate, and posts the difference as a gain or a loss. */
export function revalue(
  books: Store,
  account: Account,
  foreign: Money,
  result: Account,
  { date, memo, by }: Pick<Source, 'date' | 'memo' | 'by'>,
) {
  const lines = books.get(journal).ofAccount(account.id);
  // Debts have a credit balance, but are entered as positive amounts.
  const difference = (account.acct_type === 'asset' ? foreign : -foreign) - balanceOn(lines, date);
  if (difference === 0) return { difference, entry: null };
  const postDifference = (amount: Money, day: Day) => {
    const sides: Posting[] = [
      { account_id: account.id, amount },
      { account_id: result.id, amount: -amount },
    ];
    const source = { type: 'fx_revaluation', id: null, memo: memo || `Revaluation of ${account.name}`, by };
    return post(books, sides, { ...source, date: day });
  };
  // A later revaluation was calculated without this one, which is therefore reversed on the date of the later one.
  const next = sortByDate(lines).find(
    ({ entry }) => entry.source_type === 'fx_revaluation' && entry.date > date,
  )?.entry;
  if (next) requireOpenDay(books, next.date);
  const entry = postDifference(difference, date);
  if (next) postDifference(-difference, next.date);
  return { difference, entry };
}
