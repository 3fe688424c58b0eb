import { z } from 'zod';
import { isDayWithin } from '../../core/days';
import { day, text } from '../../core/fields';
import { accountOf } from '../../erp/accounts';
import { CURRENCIES, exchangeRates, RATE_TYPES, revalue, setRate } from '../../erp/currencies';
import { id, range } from '../../erp/fields';
import { moneyField, moneyText, share } from '../../erp/money';
import { badFields } from '../../erp/refusals';
import { erp } from '../../services';

/** Currencies, exchange rates, and revaluation of balances. */

const code = z
  .string()
  .refine((value) => CURRENCIES.some((one) => one.code === value), 'is no known currency');
const rate_type = z.enum(RATE_TYPES);

export default [
  erp.get('/org/currencies', {}, () => ({ results: CURRENCIES })),

  erp.get(
    '/org/exchange-rates',
    {
      query: { base: text.optional(), quote: text.optional(), rate_type: rate_type.optional(), ...range },
    },
    ({ tenant, query }) => ({
      results: tenant.store
        .get(exchangeRates)
        .filter(
          (one) =>
            (!query.base || one.base_code === query.base) &&
            (!query.quote || one.quote_code === query.quote) &&
            (!query.rate_type || one.rate_type === query.rate_type) &&
            isDayWithin(one.rate_date, query.date_from, query.date_to),
        )
        .toSorted((one, other) => other.rate_date.localeCompare(one.rate_date)),
    }),
  ),

  erp.post(
    '/org/exchange-rates/upsert',
    {
      permission: 'rate.manage',
      body: {
        company_id: id.nullable(),
        base_code: code,
        quote_code: code,
        rate_date: day,
        rate: z.string().regex(/^\d+(\.\d+)?$/),
        rate_type,
        source: z.string(),
      },
    },
    ({ tenant, body: { company_id: _, ...rate } }) => {
      if (rate.base_code === rate.quote_code)
        throw badFields({ quote_code: 'Choose two different currencies.' });
      if (!(Number(rate.rate) > 0)) throw badFields({ rate: 'The rate has to be above zero.' });
      setRate(tenant.store, rate);
    },
  ),

  erp.post(
    '/org/fx-revaluations',
    {
      permission: 'rate.manage',
      body: {
        company_id: id,
        account_id: id,
        as_of: day,
        foreign_balance: moneyField,
        rate: moneyField,
        gain_loss_account_id: id,
        memo: z.string(),
      },
    },
    ({ booksOf, user, body }) => {
      const books = booksOf(body.company_id);
      const account = accountOf(books, body.account_id);
      if (!account.currency_code || account.currency_code === 'BDT') {
        throw badFields({ account_id: 'This account is kept in taka.' });
      }
      const result = accountOf(books, body.gain_loss_account_id, 'gain_loss_account_id');
      if (result.acct_type !== 'income' && result.acct_type !== 'expense') {
        throw badFields({ gain_loss_account_id: 'Choose an income or expense account.' });
      }
      const { as_of, foreign_balance, rate, memo } = body;
      const takaValue = share(foreign_balance, rate, 10_000);
      const by = user.person.id;
      const { difference, entry } = revalue(books, account, takaValue, result, { date: as_of, memo, by });
      return { difference: moneyText(difference), journal_entry_id: entry?.id ?? null };
    },
  ),
];
