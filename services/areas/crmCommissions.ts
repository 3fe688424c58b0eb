/*
 * Serves the routes for commission on cross-sold order lines and on converted leads: order lists,
 * rates, status changes and the signed-in member's own incentives. The commission reports start
 * from allCommissions, filter by kind, period and employee, let seen narrow the rows to what the
 * user may view, and then group and add up. Order lists instead start from findOrders and keep
 * orders with cross-sold lines. Rates live in one per-company list shared by both kinds, told
 * apart by their kind. Changes of status all pass through changeStatus, which leaves the verdict
 * to decide.
 */
import { z } from 'zod';
import { day, flag, int, text } from '../core/fields';
import { page } from '../core/paging';
import { notFound, Refusal } from '../core/refusal';
import type { Store } from '../core/store';
import { decimalText } from '../crm/amounts';
import {
  allCommissions,
  CONVERSION_TYPES,
  type Commission,
  type CommissionStatus,
  commissionRate,
  commissionRates,
  crossSellCommission,
  crossSellLines,
  decide,
  net,
  sellerOf,
} from '../crm/commissions';
import { isoTime, moment } from '../crm/days';
import { amount, id as oneId } from '../crm/fields';
import { groupBy } from '../crm/groupBy';
import { orderJson } from '../crm/orderRecord';
import { findOrders, orderFilters } from '../crm/orderSearch';
import { type Line, type Order, orders, subtotal } from '../crm/orders';
import { productOf } from '../crm/products';
import { holds, need } from '../crm/rights';
import { dayText } from '../crm/times';
import type { Member } from '../people';
import { crm } from '../services';

/** Commissions for cross-selling and for leads that became orders, and each member's own incentives. */

const MANAGE_CROSS_SELL = 'action.order.manage_cross_sell_commissions';
const MANAGE_CONVERSIONS = 'action.order.manage_incomplete_conversion_commissions';

/**
 * Money leaves as text with four decimals, so a gross of 12.5 is sent as 12.5000. A null
 * percentage or amount stays null, which tells the client which of the two the rate uses.
 */
const commissionJson = (one: Commission) => ({
  id: one.id,
  status: one.status,
  rate_pct: one.rate.pct === null ? null : decimalText(one.rate.pct),
  rate_amount: one.rate.amount === null ? null : decimalText(one.rate.amount),
  gross_commission: one.gross.toFixed(4),
  delivery_deduction: one.deduction.toFixed(4),
  net_commission: net(one).toFixed(4),
});

/** Whoever fishes for commissions adds the dearest thing there is. */
const isSuspicious = (order: Order, { qty, unit_price }: Line) => qty * unit_price > subtotal(order) / 2;

/**
 * Item names are taken from the order's JSON by matching line ids, with an empty name when no item
 * matches. The seller and the time belong to the whole order, so each of its lines carries the
 * same ones.
 */
function crossSellItems(company: Store, order: Order) {
  const items = orderJson(company, order).items;
  return crossSellLines(order).map((line) => {
    const commission = crossSellCommission(company, order, line);
    return {
      id: line.id,
      item_name: items.find(({ id }) => id === line.id)?.item_name ?? '',
      created_by: sellerOf(order),
      created_at: isoTime(order.placed_at),
      is_price_override: line.is_price_override,
      is_fraud_review: false,
      fraud_reason: isSuspicious(order, line) ? 'worth more than the rest of the order' : '',
      commission: commission && commissionJson(commission),
    };
  });
}

const period = { date_from: day.optional(), date_to: day.optional() };
type Period = { date_from?: string | undefined; date_to?: string | undefined };

/**
 * Works out both ends once and returns a test to run on many orders. A missing end becomes an
 * infinity, so that side is open, and both ends are inclusive.
 */
const within = ({ date_from, date_to }: Period) => {
  const first = date_from ? moment(date_from, 'first') : Number.NEGATIVE_INFINITY;
  const last = date_to ? moment(date_to, 'last') : Number.POSITIVE_INFINITY;
  return ({ placed_at }: Order) => placed_at >= first && placed_at <= last;
};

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
  // The dates and the classification are taken out here because they are applied below, not by
  // findOrders. The status filter is passed on under the name status_code, and only when it is not
  // empty.
  const { classification, status_filter, date_from, date_to, ...known } = filters;
  const placed = within({ date_from, date_to });
  return findOrders(company, user, { ...known, ...(status_filter && { status_code: status_filter }) })
    .filter((order) => crossSellLines(order).length > 0 && placed(order))
    .filter((order) => {
      // One line is enough to flag the whole order: either its price was overridden or it is worth
      // more than half the subtotal. With a subtotal of 1000, a line of 600 is flagged and a line
      // of exactly 500 is not.
      const flagged = crossSellLines(order).some(
        (line) => line.is_price_override || isSuspicious(order, line),
      );
      // Without a classification every order stays. For real the right side is false, so only
      // unflagged orders match; for fraud_flagged it is true, so only flagged ones do.
      return !classification || flagged === (classification === 'fraud_flagged');
    });
}

/** Managers see everybody's figures, others their own. */
function seen(user: Member, permission: string, commissions: Commission[]) {
  // Applied after the query's own filters, so a member without the right who asks for a
  // colleague's figures gets an empty list with scope self, not a refusal.
  const all = holds(user, permission);
  return {
    scope: all ? 'all' : 'self',
    results: all ? commissions : commissions.filter(({ employee }) => employee === user.user_id),
  };
}

function changeStatus(
  company: Store,
  id: number,
  status: CommissionStatus,
  test: (one: Commission) => boolean,
) {
  // The test ties the id to the kind its route handles: the id of a cross-sell commission sent to
  // the conversion route ends as not found and changes nothing.
  const commission = allCommissions(company).find((one) => one.id === id && test(one));
  if (!commission) throw notFound('Commission');
  if (!decide(company, commission, status)) {
    throw new Refusal(
      409,
      `A commission cannot go from ${commission.status} to ${status}.`,
      'invalid_status',
    );
  }
  return { id, status };
}

/**
 * Adds the unrounded figures and rounds only the total. Two figures of 0.00004 give 0.0001, while
 * rounding each first would give 0.0000. An empty list gives 0.0000.
 */
const sum = (commissions: Commission[], figure: (one: Commission) => number) =>
  commissions.reduce((total, one) => total + figure(one), 0).toFixed(4);

/**
 * Takes the company first and returns the function for a single rate, so that the result can be
 * handed straight to map.
 */
const rateJson = (company: Store) => (rate: ReturnType<typeof commissionRate>) => ({
  id: rate.id,
  product_id: rate.product_id,
  product_name: productOf(company, rate.product_id).name_bn,
  employee_user_id: rate.employee_user_id,
  rate_pct: rate.pct === null ? null : decimalText(rate.pct),
  rate_amount: rate.amount === null ? null : decimalText(rate.amount),
  active: rate.active,
  type: rate.kind,
});

/**
 * A key appears only if at least one commission has it, so a client must treat a missing status or
 * kind as zero.
 */
const totalsBy = (commissions: Commission[], keyOf: (one: Commission) => string) =>
  Object.fromEntries(
    [...groupBy(commissions, keyOf)].map(([key, list]) => [key, { count: list.length, net: sum(list, net) }]),
  );

const approval = { status: z.enum(['approved', 'paid']) };
/**
 * The rate PATCH routes accept just this switch. A different price or product therefore means
 * adding a new rate and switching the old one off.
 */
const switched = { active: z.boolean() };

export default [
  crm.get(
    '/api/v1/orders/cross-sell/',
    {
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
      // The employee is filtered here, before paging, so that pages are full and the cursor runs
      // over the filtered list. An order without a seller never matches a requested employee.
      const found = crossSellOrders(company, user, filters).filter(
        (order) => employee_user_id === undefined || sellerOf(order) === employee_user_id,
      );
      // The costly JSON with its cross-sell items is built only for the orders on this page.
      const { results, next_cursor } = page(found, { cursor, size: page_size });
      return {
        results: results.map((order) => ({
          ...orderJson(company, order),
          cross_sell_items: crossSellItems(company, order),
        })),
        next_cursor,
      };
    },
  ),

  crm.get('/api/v1/orders/cross-sell/employee-counts/', { query: choice }, ({ company, user, query }) => {
    const found = crossSellOrders(company, user, query);
    const counts: Record<string, number> = { all: found.length };
    for (const employee of found.map(sellerOf)) {
      // Orders without a seller count towards all but towards no employee, so the parts can add up
      // to less than the whole. Five orders, two by member 7, two by member 9 and one without a
      // seller, give all 5, 7: 2 and 9: 2.
      if (employee !== null) counts[employee] = (counts[employee] ?? 0) + 1;
    }
    return counts;
  }),

  crm.get('/api/v1/orders/cross-sell/:id/', {}, ({ company, id }) => {
    const order = company.get(orders).get(id);
    const { invoice_no, items } = orderJson(company, order);
    // The ids of the cross-sold lines split the items: original_items leaves them out, while
    // final_items keeps the full order.
    const added = new Set(crossSellLines(order).map((line) => line.id));
    return {
      id,
      invoice_no,
      original_items: items.filter((item) => !added.has(item.id)),
      final_items: items,
      cross_sell_items: crossSellItems(company, order),
    };
  }),

  crm.get(
    '/api/v1/orders/cross-sell/net-commission/',
    { query: { ...period, employee_user_id: int.optional() } },
    ({ company, user, query }) => {
      const placed = within(query);
      const { scope, results } = seen(
        user,
        MANAGE_CROSS_SELL,
        allCommissions(company).filter(
          ({ kind, order, employee }) =>
            kind === 'cross_sell' &&
            placed(order) &&
            (query.employee_user_id === undefined || employee === query.employee_user_id),
        ),
      );
      // The key joins employee and day with a space and is split again below to fill the two
      // fields, so the day text must not contain a space itself.
      const groups = groupBy(results, ({ employee, order }) => `${employee} ${dayText(order.placed_at)}`);
      return {
        scope,
        results: [...groups].map(([key, list]) => ({
          employee_user_id: Number(key.split(' ')[0]),
          day: key.split(' ')[1],
          gross_commission: sum(list, ({ gross }) => gross),
          return_deduction: sum(list, ({ deduction }) => deduction),
          net_commission: sum(list, net),
        })),
      };
    },
  ),

  crm.patch(
    '/api/v1/orders/cross-sell/commissions/:id/',
    { body: approval },
    ({ company, user, id, body }) => {
      // The right is checked before the commission is looked up, so a user without it learns
      // nothing about which ids exist.
      need(user, MANAGE_CROSS_SELL);
      return changeStatus(company, id, body.status, ({ kind }) => kind === 'cross_sell');
    },
  ),

  crm.get('/api/v1/orders/cross-sell/rates/', {}, ({ company }) => ({
    results: company
      .get(commissionRates)
      .filter(({ kind }) => kind === 'cross_sell')
      .map(rateJson(company)),
  })),

  crm.post(
    '/api/v1/orders/cross-sell/rates/',
    {
      body: {
        product_id: oneId,
        employee_user_id: oneId.nullable(),
        rate_pct: amount.nullable(),
        rate_amount: amount.nullable(),
      },
    },
    ({ company, user, body: { rate_pct: pct, rate_amount, ...fields } }) => {
      need(user, 'action.order.manage_cross_sell_rates');
      // Exactly one of the two must be given. Both null compares true with true and both set
      // compares false with false, so each is refused; 5 percent with a null amount compares false
      // with true and passes.
      if ((pct === null) === (rate_amount === null)) {
        throw new Refusal(400, 'A rate is either an amount or a percentage.', 'invalid_rate');
      }
      return addRate(company, { ...fields, kind: 'cross_sell', pct, amount: rate_amount });
    },
  ),

  crm.patch('/api/v1/orders/cross-sell/rates/:id/', { body: switched }, ({ company, user, id, body }) => {
    need(user, 'action.order.manage_cross_sell_rates');
    // The body holds only the active switch, so assigning it onto the rate leaves product,
    // employee and price as they were.
    return rateJson(company)(Object.assign(commissionRate(company, id), body));
  }),

  crm.get(
    '/api/v1/incomplete-conversion-rates/',
    { query: { type: z.enum(CONVERSION_TYPES) } },
    ({ company, query }) => ({
      results: company
        .get(commissionRates)
        .filter(({ kind }) => kind === query.type)
        .map(rateJson(company)),
    }),
  ),

  crm.post(
    '/api/v1/incomplete-conversion-rates/',
    {
      body: {
        product_id: oneId,
        employee_user_id: oneId.nullable(),
        rate_amount: amount,
        type: z.enum(CONVERSION_TYPES),
      },
    },
    ({ company, user, body: { rate_amount, type, ...fields } }) => {
      need(user, MANAGE_CONVERSIONS);
      // Conversion rates are flat amounts, so the percentage is fixed at null and the either-or
      // check of the cross-sell route is not needed.
      return addRate(company, { ...fields, kind: type, pct: null, amount: rate_amount });
    },
  ),

  crm.patch('/api/v1/incomplete-conversion-rates/:id/', { body: switched }, ({ company, user, id, body }) => {
    need(user, MANAGE_CONVERSIONS);
    return rateJson(company)(Object.assign(commissionRate(company, id), body));
  }),

  crm.get(
    '/api/v1/incomplete-conversion-commissions/',
    {
      query: {
        ...period,
        flat: flag.optional(),
        employee_user_id: int.optional(),
        order_id: int.optional(),
        status: text.optional(),
        type: z.enum(CONVERSION_TYPES).optional(),
        group_by: z.enum(['employee', 'order', 'date']).optional(),
      },
    },
    ({ company, user, query }) => {
      const placed = within(query);
      // An empty type or status and an order_id of 0 count as no filter. The employee is compared
      // with undefined instead, so 0 there is a real value to match.
      const { scope, results } = seen(
        user,
        MANAGE_CONVERSIONS,
        allCommissions(company).filter(
          (one) =>
            one.kind !== 'cross_sell' &&
            placed(one.order) &&
            (!query.type || one.kind === query.type) &&
            (!query.status || one.status === query.status) &&
            (!query.order_id || one.order.id === query.order_id) &&
            (query.employee_user_id === undefined || one.employee === query.employee_user_id),
        ),
      );
      // The flat form gives one row per commission and stops at 200; the grouped form adds up all
      // the matches.
      return {
        scope,
        results: query.flat ? results.slice(0, 200).map(rowJson) : grouped(results, query.group_by),
      };
    },
  ),

  crm.patch(
    '/api/v1/incomplete-conversion-commissions/:id/',
    { body: approval },
    ({ company, user, id, body }) => {
      need(user, MANAGE_CONVERSIONS);
      return changeStatus(company, id, body.status, ({ kind }) => kind !== 'cross_sell');
    },
  ),

  crm.get(
    '/api/v1/my/incentives/',
    { query: { status: text.optional(), type: text.optional() } },
    ({ company, user, query }) => {
      // Needs no special right, because the list is tied to the signed-in user before any filter
      // from the query applies. Both sets of totals below are built from this full list, so they
      // ignore the status and type filters and the limit of 200 rows.
      const own = allCommissions(company).filter(({ employee }) => employee === user.user_id);
      return {
        results: own
          .filter(
            ({ status, kind }) =>
              (!query.status || status === query.status) && (!query.type || kind === query.type),
          )
          .slice(0, 200)
          .map((one) => incentiveJson(company, one)),
        totals: totalsBy(own, ({ status }) => status),
        type_totals: totalsBy(own, ({ kind }) => kind),
      };
    },
  ),
];

/**
 * Pushes onto the stored array itself, which is what saves the rate. The last rate's id is passed
 * to company.next, or undefined while the list is empty, and a new rate is active at once.
 */
function addRate(company: Store, fields: Omit<ReturnType<typeof commissionRate>, 'id' | 'active'>) {
  const all = company.get(commissionRates);
  const rate = { ...fields, id: company.next('commission-rate', all.at(-1)?.id), active: true };
  all.push(rate);
  return rateJson(company)(rate);
}

/**
 * Declared after the routes that use it, which works because handlers run only once the module has
 * loaded. Calling it while the route list is being built would throw.
 */
const rowJson = (one: Commission) => ({
  ...commissionJson(one),
  order_id: one.order.id,
  employee_user_id: one.employee,
  commission_type: one.kind,
});

/**
 * Adds up gross commission by employee, order or day. A missing group_by arrives as undefined and
 * so falls back to employee.
 */
function grouped(commissions: Commission[], by = 'employee') {
  const keyOf = ({ employee, order }: Commission) =>
    by === 'employee' ? employee : by === 'order' ? order.id : dayText(order.placed_at);
  // Names the key's field after the grouping: by order, a group for order 41 gets order_id 41. A
  // date has no entry in the lookup, so it falls through to the name date.
  const field = { employee: 'employee_user_id', order: 'order_id' }[by] ?? 'date';
  return [...groupBy(commissions, keyOf)].map(([key, list]) => ({
    [field]: key,
    gross_commission: sum(list, ({ gross }) => gross),
  }));
}

/**
 * Describes one commission to the member who earned it. A cross-sell commission shows only the
 * cross-sold quantity: a line of 3 with 1 cross-sold shows 1, while a conversion shows the full 3.
 */
function incentiveJson(company: Store, one: Commission) {
  const { invoice_no, items } = orderJson(company, one.order);
  // Only approved and paid commissions report a last action. Its time is that of the order's
  // latest status update, and for other statuses the action is empty and the time null.
  const settled = one.status === 'approved' || one.status === 'paid';
  return {
    ...commissionJson(one),
    source: one.kind,
    commission_type: one.kind,
    order_id: one.order.id,
    invoice_no,
    item_name: items.find(({ id }) => id === one.line.id)?.item_name ?? '',
    qty: String(one.kind === 'cross_sell' ? one.line.cross_sell_qty : one.line.qty),
    computed_at: isoTime(one.order.placed_at),
    last_action: settled ? `commission.${one.status}` : '',
    last_action_by_name: '',
    last_action_at: settled ? isoTime(one.order.status_updated_at) : null,
  };
}
