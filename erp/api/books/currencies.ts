import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { type DateRange, LEDGER_QUERY_KEYS, rangeParameters, withCompanyId } from '../company';
import { get, post } from '../request';
import { listPostings } from './reports';

/** Currencies and exchange rates, which all companies share, and the revaluation of foreign balances. */

export interface Currency {
  /** For example BDT. */
  code: string;
  name: string;
}
export const RATE_TYPES = ['spot', 'monthly_avg', 'historical', 'custom'] as const;
export type RateType = (typeof RATE_TYPES)[number];

export interface ExchangeRate {
  id: number;
  base_code: string;
  quote_code: string;
  rate_date: string;
  rate: string;
  rate_type: RateType;
  source: string;
}
interface RateFilter extends DateRange {
  base_code?: string | undefined;
  quote_code?: string | undefined;
  rate_type?: string | undefined;
}

export const listCurrencies = () =>
  get<{ results: Currency[] }>('/org/currencies').then(({ results }) => results);
export const listExchangeRates = ({ base_code, quote_code, rate_type, ...range }: RateFilter = {}) =>
  get<{ results: ExchangeRate[] }>(
    `/org/exchange-rates${buildQuery({
      base: whenSet(base_code),
      quote: whenSet(quote_code),
      rate_type: whenSet(rate_type),
      ...rangeParameters(range),
    })}`,
  ).then(({ results }) => results);

export const currencyQueries = {
  all: () => queryOptions({ queryKey: ['currencies'], queryFn: listCurrencies }),
  rates: (filter: RateFilter = {}) =>
    queryOptions({ queryKey: ['exchange-rates', filter], queryFn: () => listExchangeRates(filter) }),
};

interface Revaluation {
  account_id: number;
  as_of: string;
  /** With four decimals, like the rate. */
  foreign_balance: string;
  rate: string;
  gain_loss_account_id: number;
  memo: string;
}

export const currencyChanges = {
  /** Replaces the pair's existing rate of the same type and day. */
  upsertExchangeRate: defineChange({
    send: (rate: Omit<ExchangeRate, 'id'>): Promise<unknown> =>
      post('/org/exchange-rates/upsert', withCompanyId(rate)),
    invalidates: () => [['exchange-rates']],
    retry: 'idempotent',
  }),
  createFxRevaluation: defineChange({
    send: (revaluation: Revaluation) =>
      post<{ difference: string; journal_entry_id?: number | null }>(
        '/org/fx-revaluations',
        withCompanyId(revaluation),
      ),
    invalidates: () => LEDGER_QUERY_KEYS,
    // Not repeated: a second run would report that nothing was posted, although the first one has posted.
    retry: newIn(
      async ({ account_id, as_of }) =>
        (await listPostings(account_id, as_of, 'fx_revaluation')).map((posting) => ({
          ...posting,
          difference: posting.amount.toFixed(4),
        })),
      (posting, { foreign_balance, rate, memo }) => {
        // After the revaluation, the account's balance is the foreign balance at the given rate.
        const expectedBalance = Number(foreign_balance) * Number(rate);
        return (
          Math.abs(Math.abs(Number(posting.running_balance)) - expectedBalance) < 0.01 &&
          containsValues(posting, { memo })
        );
      },
    ),
  }),
};
