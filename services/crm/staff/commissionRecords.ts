import { z } from 'zod';
import { boundaryTime } from '../../core/days';
import { day } from '../../core/fields';
import { notFound, Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import type { Member } from '../../people';
import type { Permission } from '../../permissions';
import { decimalText } from '../amounts';
import type { Order } from '../orders/orders';
import { productOf } from '../stock/products';
import { userHasPermission } from '../userPermissions';
import {
  allCommissions,
  type Commission,
  type CommissionStatus,
  commissionRate,
  commissionRates,
  decide,
  isActive,
  netAmountOf,
} from './commissions';

/** Shared by the endpoints of all kinds of commissions. */

export const commissionJson = (one: Commission) => ({
  id: one.id,
  status: one.status,
  rate_pct: one.rate.pct === null ? null : decimalText(one.rate.pct),
  rate_amount: one.rate.amount === null ? null : decimalText(one.rate.amount),
  gross_commission: one.gross.toFixed(4),
  delivery_deduction: one.deduction.toFixed(4),
  net_commission: netAmountOf(one).toFixed(4),
});

export const period = { date_from: day.optional(), date_to: day.optional() };

export type Period = { date_from?: string | undefined; date_to?: string | undefined };

export const isPlacedWithin = ({ date_from, date_to }: Period) => {
  const first = date_from ? boundaryTime(date_from, 'first') : Number.NEGATIVE_INFINITY;
  const last = date_to ? boundaryTime(date_to, 'last') : Number.POSITIVE_INFINITY;
  return ({ placed_at }: Order) => placed_at >= first && placed_at <= last;
};

/** Managers see all commissions, others only their own. */
export function visibleCommissions(user: Member, permission: Permission, commissions: Commission[]) {
  const all = userHasPermission(user, permission);
  return {
    scope: all ? 'all' : 'self',
    results: all ? commissions : commissions.filter(({ employee }) => employee === user.user_id),
  };
}

export function changeStatus(
  company: Store,
  id: number,
  status: CommissionStatus,
  user: Member,
  test: (one: Commission) => boolean,
) {
  const commission = allCommissions(company).find((one) => one.id === id && test(one));
  if (!commission) throw notFound('Commission');
  if (commission.status === status) {
    throw new Refusal(409, `This commission is ${status} already.`, 'invalid_status');
  }
  if (!decide(company, commission, status, user.user_id)) {
    throw new Refusal(
      409,
      `A commission cannot go from ${commission.status} to ${status}.`,
      'invalid_status',
    );
  }
  return { id, status };
}

export const sum = (commissions: Commission[], figure: (one: Commission) => number) =>
  commissions.reduce((total, one) => total + figure(one), 0).toFixed(4);

export const rateJson = (company: Store) => (rate: ReturnType<typeof commissionRate>) => ({
  id: rate.id,
  product_id: rate.product_id,
  product_name: productOf(company, rate.product_id).name_bn,
  employee_user_id: rate.employee_user_id,
  rate_pct: rate.pct === null ? null : decimalText(rate.pct),
  rate_amount: rate.amount === null ? null : decimalText(rate.amount),
  active: isActive(rate),
  ...(rate.kind !== 'cross_sell' && { type: rate.kind }),
});

export const approvalFields = { status: z.enum(['approved', 'paid']) };

export const activeFields = { active: z.boolean() };

export function setRateActive(company: Store, id: number, active: boolean) {
  const rate = commissionRate(company, id);
  if (isActive(rate) !== active) rate.switched.push(Date.now());
  if (active) endOthers(company, rate);
  return rateJson(company)(rate);
}

/** Ends the previous rate, so that only the new one is shown as active. */
function endOthers(company: Store, rate: ReturnType<typeof commissionRate>): void {
  const { kind, product_id, employee_user_id } = rate;
  for (const other of company.get(commissionRates)) {
    const isForSame =
      other.kind === kind && other.product_id === product_id && other.employee_user_id === employee_user_id;
    if (isForSame && other !== rate && isActive(other)) other.switched.push(Date.now());
  }
}

export function addRate(company: Store, fields: Omit<ReturnType<typeof commissionRate>, 'id' | 'switched'>) {
  const all = company.get(commissionRates);
  const rate = { ...fields, id: company.next('commission-rate', all.at(-1)?.id), switched: [Date.now()] };
  all.push(rate);
  endOthers(company, rate);
  return rateJson(company)(rate);
}
