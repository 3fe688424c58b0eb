import { z } from 'zod';
import { dayOf } from '../../../../common/values/days';
import { isoTime } from '../../../core/days';
import { flag, int, text } from '../../../core/fields';
import { groupBy } from '../../../core/groupBy';
import { paginate } from '../../../core/paging';
import { Refusal } from '../../../core/refusal';
import type { Store } from '../../../core/store';
import { amount, id as oneId } from '../../../crm/fields';
import { orderJson } from '../../../crm/orders/orderRecord';
import { findOrders, orderFilters } from '../../../crm/orders/orderSearch';
import { type Line, type Order, orders, subtotal } from '../../../crm/orders/orders';
import {
  activeFields,
  addRate,
  approvalFields,
  changeStatus,
  commissionJson,
  isPlacedWithin,
  type Period,
  period,
  rateJson,
  setRateActive,
  sum,
  visibleCommissions,
} from '../../../crm/staff/commissionRecords';
import {
  allCommissions,
  commissionRates,
  crossSellCommission,
  crossSellLines,
  netAmountOf,
} from '../../../crm/staff/commissions';
import type { Member } from '../../../people';
import { crm } from '../../../services';

/** Orders with cross-sold items, and the commissions for them. */

const MANAGE_CROSS_SELL = 'action.order.manage_cross_sell_commissions';

/** An added item worth more than half of the order may only be there for its commission. */
const isSuspicious = (order: Order, { qty, unit_price }: Line) => qty * unit_price > subtotal(order) / 2;

function crossSellItems(company: Store, order: Order) {
  const items = orderJson(company, order).items;
  return crossSellLines(order).map((line) => {
    const commission = crossSellCommission(company, order, line);
    return {
      id: line.id,
      item_name: items.find(({ id }) => id === line.id)?.item_name ?? '',
      created_by: line.added_by,
      created_at: isoTime(order.placed_at),
      is_price_override: line.is_price_override,
      is_fraud_review: false,
      fraud_reason: isSuspicious(order, line) ? 'worth more than the rest of the order' : '',
      commission: commission && commissionJson(commission),
    };
  });
}

const sellersOf = (order: Order) => new Set(crossSellLines(order).map(({ added_by }) => added_by));

const choice = {
  ...period,
  classification: z.enum(['real', 'fraud_flagged']).optional(),
  status_filter: text.optional(),
  q: text.optional(),
};
type Choice = Period & {
  classification?: string | undefined;
  status_filter?: string | undefined;
  q?: string | undefined;
};

function crossSellOrders(company: Store, user: Member, filters: Choice & Parameters<typeof findOrders>[2]) {
  const { classification, status_filter, date_from, date_to, ...known } = filters;
  const placed = isPlacedWithin({ date_from, date_to });
  return findOrders(company, user, { ...known, ...(status_filter && { status_code: status_filter }) })
    .filter((order) => crossSellLines(order).length > 0 && placed(order))
    .filter((order) => {
      const flagged = crossSellLines(order).some(
        (line) => line.is_price_override || isSuspicious(order, line),
      );
      return !classification || flagged === (classification === 'fraud_flagged');
    });
}

export default [
  crm.get(
    '/api/v1/orders/cross-sell/',
    {
      permission: 'action.order.view_cross_sell',
      query: {
        ...choice,
        page_size: int.optional(),
        cursor: text.optional(),
        employee_user_id: int.optional(),
        source: orderFilters.source,
        placed_at_gte: orderFilters.placed_at_gte,
        placed_at_lte: orderFilters.placed_at_lte,
        status_updated_at_gte: orderFilters.status_updated_at_gte,
        status_updated_at_lte: orderFilters.status_updated_at_lte,
        ordering: orderFilters.ordering,
        unassigned: flag.optional(),
        show_duplicates: flag.optional(),
        duplicates_scope: orderFilters.duplicates_scope,
      },
    },
    ({ company, user, query: { page_size = 50, cursor, employee_user_id, ...filters } }) => {
      const found = crossSellOrders(company, user, filters).filter(
        (order) => employee_user_id === undefined || sellersOf(order).has(employee_user_id),
      );
      const { results, next_cursor } = paginate(found, { cursor, size: page_size });
      return {
        results: results.map((order) => ({
          ...orderJson(company, order),
          cross_sell_items: crossSellItems(company, order),
        })),
        next_cursor,
      };
    },
  ),

  crm.get(
    '/api/v1/orders/cross-sell/employee-counts/',
    { permission: 'action.order.view_cross_sell', query: choice },
    ({ company, user, query }) => {
      const found = crossSellOrders(company, user, query);
      const counts: Record<string, number> = { all: found.length };
      for (const employee of found.flatMap((order) => [...sellersOf(order)])) {
        if (employee !== null) counts[employee] = (counts[employee] ?? 0) + 1;
      }
      return counts;
    },
  ),

  crm.get(
    '/api/v1/orders/cross-sell/:id/',
    { permission: 'action.order.view_cross_sell' },
    ({ company, id }) => {
      const order = company.get(orders).get(id);
      const { invoice_no, items } = orderJson(company, order);
      const added = new Set(crossSellLines(order).map((line) => line.id));
      return {
        id,
        invoice_no,
        original_items: items.filter((item) => !added.has(item.id)),
        final_items: items,
        cross_sell_items: crossSellItems(company, order),
      };
    },
  ),

  crm.get(
    '/api/v1/orders/cross-sell/net-commission/',
    { permission: 'action.order.view_cross_sell', query: { ...period, employee_user_id: int.optional() } },
    ({ company, user, query }) => {
      const placed = isPlacedWithin(query);
      const { scope, results } = visibleCommissions(
        user,
        MANAGE_CROSS_SELL,
        allCommissions(company).filter(
          ({ kind, order, employee }) =>
            kind === 'cross_sell' &&
            placed(order) &&
            (query.employee_user_id === undefined || employee === query.employee_user_id),
        ),
      );
      const groups = groupBy(results, ({ employee, order }) => `${employee} ${dayOf(order.placed_at)}`);
      return {
        scope,
        results: [...groups].map(([key, list]) => ({
          employee_user_id: Number(key.split(' ')[0]),
          day: key.split(' ')[1] ?? null,
          gross_commission: sum(list, ({ gross }) => gross),
          return_deduction: sum(list, ({ deduction }) => deduction),
          net_commission: sum(list, netAmountOf),
        })),
      };
    },
  ),

  crm.patch(
    '/api/v1/orders/cross-sell/commissions/:id/',
    { permission: MANAGE_CROSS_SELL, body: approvalFields },
    ({ company, user, id, body }) =>
      changeStatus(company, id, body.status, user, ({ kind }) => kind === 'cross_sell'),
  ),

  crm.get(
    '/api/v1/orders/cross-sell/rates/',
    { permission: 'action.order.view_cross_sell' },
    ({ company }) => ({
      results: company
        .get(commissionRates)
        .filter(({ kind }) => kind === 'cross_sell')
        .map(rateJson(company)),
    }),
  ),

  crm.post(
    '/api/v1/orders/cross-sell/rates/',
    {
      permission: 'action.order.manage_cross_sell_rates',
      body: {
        product_id: oneId,
        employee_user_id: oneId.nullable(),
        rate_pct: amount.nullable(),
        rate_amount: amount.nullable(),
      },
    },
    ({ company, body: { rate_pct: pct, rate_amount, ...fields } }) => {
      if ((pct === null) === (rate_amount === null)) {
        throw new Refusal(400, 'A rate is either an amount or a percentage.', 'invalid_rate');
      }
      return addRate(company, { ...fields, kind: 'cross_sell', pct, amount: rate_amount });
    },
  ),

  crm.patch(
    '/api/v1/orders/cross-sell/rates/:id/',
    { permission: 'action.order.manage_cross_sell_rates', body: activeFields },
    ({ company, id, body }) => setRateActive(company, id, body.active),
  ),
];
