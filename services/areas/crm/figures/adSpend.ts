import { z } from 'zod';
import { today } from '../../../../common/values/days';
import { Refusal } from '../../../core/refusal';
import { table } from '../../../core/store';
import { id as oneId } from '../../../crm/fields';
import { adSpend, adSpendWithin, rangeQuery, typedDay } from '../../../crm/figures/figures';
import { PROFIT_GROUPS } from '../../../crm/figures/profitReports';
import { productOf } from '../../../crm/stock/products';
import { crm } from '../../../services';

/** Advertising costs. */

const typedAmount = z.string().transform((text) => {
  if (/^-?\d+(\.\d{1,4})?$/.test(text)) return Number(text);
  throw new Refusal(
    400,
    `“${text}” is not an amount. Write it in digits, such as 1250.50.`,
    'invalid_amount',
  );
});

const rangeAndGroup = { ...rangeQuery, group_by: z.enum(PROFIT_GROUPS).optional() };

export default [
  crm.get(
    '/api/v1/accounting/ad-spend/',
    { permission: 'feature.expense', query: rangeAndGroup },
    ({ company, query }) =>
      adSpendWithin(company, query)
        .map((entry) => ({ ...entry, amount: entry.amount.toFixed(4) }))
        .reverse(),
  ),
  crm.post(
    '/api/v1/accounting/ad-spend/',
    {
      permission: 'feature.expense',
      body: {
        spend_date: typedDay,
        amount: typedAmount,
        platform: z.enum(['meta', 'tiktok', 'google', 'other']),
        campaign_code: z.string(),
        product_id: oneId.nullable(),
        note: z.string().min(1).nullable(),
        idempotency_key: z.string().startsWith('ui-ad-'),
      },
    },
    ({ company, body: { idempotency_key, ...fields } }) => {
      const known = company.get(bookedAds).get(idempotency_key);
      if (known) return known;
      if (fields.spend_date > today()) {
        throw new Refusal(400, `${fields.spend_date} is still to come.`, 'invalid_date');
      }
      if (fields.product_id !== null) productOf(company, fields.product_id);
      const entry = { id: company.next('ad-spend'), ...fields };
      company.get(adSpend).push(entry);
      const answer = { ...entry, amount: entry.amount.toFixed(4) };
      company.get(bookedAds).set(idempotency_key, answer);
      return answer;
    },
  ),
];

/** Responses by idempotency key, so that a retried request doesn't book the amount twice. */
const bookedAds = table(() => new Map<string, object>());
