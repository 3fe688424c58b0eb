import { isoTime } from '../../../core/days';
import { text } from '../../../core/fields';
import { groupBy } from '../../../core/groupBy';
import type { Store } from '../../../core/store';
import { orderJson } from '../../../crm/orders/orderRecord';
import { commissionJson, sum } from '../../../crm/staff/commissionRecords';
import { allCommissions, type Commission, decisionsOn, netAmountOf } from '../../../crm/staff/commissions';
import { colleague } from '../../../crm/staff/staff';
import { crm } from '../../../services';

/** The user's own commissions. */

const totalsBy = (commissions: Commission[], keyOf: (one: Commission) => string) =>
  Object.fromEntries(
    [...groupBy(commissions, keyOf)].map(([key, list]) => [
      key,
      { count: list.length, net: sum(list, netAmountOf) },
    ]),
  );

export default [
  crm.get(
    '/api/v1/my/incentives/',
    { query: { status: text.optional(), type: text.optional() } },
    ({ company, user, query }) => {
      const own = allCommissions(company).filter(({ employee }) => employee === user.user_id);
      return {
        results: own
          .filter(
            ({ status, kind }) =>
              (!query.status || status === query.status) && (!query.type || kind === query.type),
          )
          .map((one) => incentiveJson(company, one)),
        totals: totalsBy(own, ({ status }) => status),
        type_totals: totalsBy(own, ({ kind }) => kind),
      };
    },
  ),
];

function incentiveJson(company: Store, one: Commission) {
  const { invoice_no, items } = orderJson(company, one.order);
  const isSettled = one.status === 'approved' || one.status === 'paid';
  // Without a manager's decision, the commission was settled automatically.
  const { by = null, at = one.order.status_updated_at } = decisionsOn(company, one).at(-1) ?? {};
  return {
    ...commissionJson(one),
    source: one.kind,
    commission_type: one.kind,
    order_id: one.order.id,
    invoice_no,
    item_name: items.find(({ id }) => id === one.line.id)?.item_name ?? '',
    qty: String(one.kind === 'cross_sell' ? one.line.cross_sell_qty : one.line.qty),
    computed_at: isoTime(one.order.placed_at),
    last_action: isSettled ? `commission.${one.status}` : '',
    last_action_by_name: (isSettled && colleague(company, by)?.full_name) || '',
    last_action_at: isSettled ? isoTime(at) : null,
  };
}
