import { z } from 'zod';
import { dayOf } from '../../../../common/values/days';
import { flag, int, text } from '../../../core/fields';
import { groupBy } from '../../../core/groupBy';
import { amount, id as oneId } from '../../../crm/fields';
import {
  activeFields,
  addRate,
  approvalFields,
  changeStatus,
  commissionJson,
  isPlacedWithin,
  period,
  rateJson,
  setRateActive,
  sum,
  visibleCommissions,
} from '../../../crm/staff/commissionRecords';
import {
  allCommissions,
  CONVERSION_TYPES,
  type Commission,
  commissionRates,
} from '../../../crm/staff/commissions';
import { crm } from '../../../services';

/** Commissions for incomplete orders that staff converted. */

const MANAGE_CONVERSIONS = 'action.order.manage_incomplete_conversion_commissions';

export default [
  crm.get(
    '/api/v1/incomplete-conversion-rates/',
    {
      permission: 'action.order.view_incomplete_conversion_commissions',
      query: { type: z.enum(CONVERSION_TYPES) },
    },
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
      permission: MANAGE_CONVERSIONS,
      body: {
        product_id: oneId,
        employee_user_id: oneId.nullable(),
        rate_amount: amount,
        type: z.enum(CONVERSION_TYPES),
      },
    },
    ({ company, body: { rate_amount, type, ...fields } }) =>
      addRate(company, { ...fields, kind: type, pct: null, amount: rate_amount }),
  ),

  crm.patch(
    '/api/v1/incomplete-conversion-rates/:id/',
    { permission: MANAGE_CONVERSIONS, body: activeFields },
    ({ company, id, body }) => setRateActive(company, id, body.active),
  ),

  crm.get(
    '/api/v1/incomplete-conversion-commissions/',
    {
      permission: 'action.order.view_incomplete_conversion_commissions',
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
      const placed = isPlacedWithin(query);
      const { scope, results } = visibleCommissions(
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
      // An order has at most one, so grouping by order changes nothing.
      const isEach = query.flat || query.group_by === 'order';
      return { scope, results: isEach ? results.map(rowJson) : grouped(results, query.group_by) };
    },
  ),

  crm.patch(
    '/api/v1/incomplete-conversion-commissions/:id/',
    { permission: MANAGE_CONVERSIONS, body: approvalFields },
    ({ company, user, id, body }) =>
      changeStatus(company, id, body.status, user, ({ kind }) => kind !== 'cross_sell'),
  ),
];

const rowJson = (one: Commission) => ({
  ...commissionJson(one),
  order_id: one.order.id,
  employee_user_id: one.employee,
  commission_type: one.kind,
});

function grouped(commissions: Commission[], by = 'employee') {
  const isByDay = by === 'date';
  const keyOf = ({ employee, order }: Commission) => (isByDay ? dayOf(order.placed_at) : employee);
  return [...groupBy(commissions, keyOf)].map(([key, list]) => ({
    [isByDay ? 'date' : 'employee_user_id']: key,
    gross_commission: sum(list, ({ gross }) => gross),
  }));
}
