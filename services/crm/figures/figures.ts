import { z } from 'zod';
import { addDays, isDay, today } from '../../../common/values/days';
import { boundaryTime, dayFromNow } from '../../core/days';
import { Refusal } from '../../core/refusal';
import { hasSamples, type Store, sampleTable } from '../../core/store';
import { grandTotal, type Line, type Order, orders, subtotal } from '../orders/orders';
import { gatewayFee } from '../orders/payments';
import { discardedItems, returnCharge } from '../orders/returns';
import { SHIPPED_STATUSES, statusOf } from '../orders/statuses';
import { seededRandom } from '../random';
import { productOf, unitCost } from '../stock/products';

/** Revenue and costs of orders. All reports use these figures, so that they agree. */

/** What couriers charge for a parcel, in either direction. */
export const COURIER_CHARGE = 60;

/** Uses the cost at the time of the order, or today's cost from the catalogue if none was known. */
export function lineCost(company: Store, { product_id, variant_id, qty, unit_cost }: Line): number {
  if (unit_cost > 0) return qty * unit_cost;
  const product = productOf(company, product_id);
  const variant = product.variants.find(({ id }) => id === variant_id);
  return qty * unitCost(product, variant);
}

/** A typed date. Invalid ones are rejected with a readable message. */
export const typedDay = z.string().transform((text) => {
  if (isDay(text)) return text;
  const way = /^\d{4}-\d{2}-\d{2}$/.test(text)
    ? 'There is no such day.'
    : `Write it as YYYY-MM-DD, such as ${today()}.`;
  throw new Refusal(400, `“${text}” is not a date. ${way}`, 'invalid_date');
});

export const rangeQuery = { from: typedDay.optional(), to: typedDay.optional() };
export interface Range {
  from?: string | undefined;
  to?: string | undefined;
}

/** Date range of a report, by default the last 30 days. */
export function daysOf(range: Range) {
  const now = today();
  const to = range.to ?? (range.from && range.from > now ? range.from : now);
  const from = range.from ?? addDays(to, -29);
  if (from <= to) return { from, to };
  throw new Refusal(400, `The first day, ${from}, is after the last, ${to}.`, 'invalid_range');
}

export function ordersWithin(company: Store, range: Range): Order[] {
  const { from, to } = daysOf(range);
  const [first, last] = [boundaryTime(from, 'first'), boundaryTime(to, 'last')];
  return company
    .get(orders)
    .all.filter(({ placed_at, recycled }) => !recycled && placed_at >= first && placed_at <= last);
}

const RETURNED_STATUSES = new Set(['returned', 'rto', 'partial_return']);
export const wasReturned = ({ status_code }: Order): boolean => RETURNED_STATUSES.has(status_code);
const STATUSES_WITHOUT_SALE = new Set(['returned', 'rto', 'lost']);

/** Quantity that the customer has kept, or is still to get. */
export const keptQty = ({ status_code }: Order, { qty, returned_qty }: Line): number =>
  STATUSES_WITHOUT_SALE.has(status_code) ? 0 : qty - returned_qty;

/** Sold items of an order: none if it is incomplete or has failed. */
export function soldItems(company: Store, order: Order): Line[] {
  const { status_code } = order;
  const isSale =
    status_code === 'partial_return' ||
    (status_code !== 'incomplete' && statusOf(company, status_code).category !== 'terminal_fail');
  if (!isSale) return [];
  return order.items.map((line) => ({ ...line, qty: keptQty(order, line) })).filter(({ qty }) => qty > 0);
}

/** Items that are gone from the stock: sold, lost in transit, or returned damaged. */
export const consumedItems = (company: Store, order: Order): Line[] => [
  ...soldItems(company, order),
  ...(order.status_code === 'lost'
    ? order.items.map((line) => ({ ...line, qty: line.qty - line.returned_qty }))
    : []),
  ...discardedItems(company, order),
];

/** Revenue of an order. Returned items reduce the discount proportionally. */
export function orderRevenue(company: Store, order: Order): number {
  const items = soldItems(company, order);
  if (items.length === 0) return 0;
  const discount = order.discount && (order.discount * subtotal({ items })) / subtotal(order);
  return grandTotal({ ...order, items, discount });
}
export const revenue = (company: Store, list: readonly Order[]): number =>
  list.reduce((sum, order) => sum + orderRevenue(company, order), 0);

export interface Terms {
  sale: number;
  cogs: number;
  delivery: number;
  rto: number;
  ad_spend: number;
  gateway_fee: number;
}

/** All terms except ad spend, which belongs to days and campaigns, not to orders. */
export function termsOf(company: Store, order: Order): Terms {
  return {
    sale: orderRevenue(company, order),
    cogs: consumedItems(company, order).reduce((sum, line) => sum + lineCost(company, line), 0),
    delivery: SHIPPED_STATUSES.has(order.status_code) ? COURIER_CHARGE : 0,
    rto: returnCharge(company, order.id) ?? (wasReturned(order) ? COURIER_CHARGE : 0),
    ad_spend: 0,
    gateway_fee: gatewayFee(company, order),
  };
}

export const NO_TERMS: Terms = { sale: 0, cogs: 0, delivery: 0, rto: 0, ad_spend: 0, gateway_fee: 0 };

const combineTerms = (one: Terms, other: Terms, join: (one: number, other: number) => number): Terms => ({
  sale: join(one.sale, other.sale),
  cogs: join(one.cogs, other.cogs),
  delivery: join(one.delivery, other.delivery),
  rto: join(one.rto, other.rto),
  ad_spend: join(one.ad_spend, other.ad_spend),
  gateway_fee: join(one.gateway_fee, other.gateway_fee),
});
export const sumTerms = (list: readonly Terms[]): Terms =>
  list.reduce((sum, one) => combineTerms(sum, one, (a, b) => a + b), NO_TERMS);
export const subtractTerms = (one: Terms, other: Terms): Terms => combineTerms(one, other, (a, b) => a - b);

export const isZeroTerms = (terms: Terms): boolean =>
  Object.values(terms).every((amount) => Math.abs(amount) < 0.005);

export const netProfit = ({ sale, cogs, delivery, rto, ad_spend, gateway_fee }: Terms): number =>
  sale - cogs - delivery - rto - ad_spend - gateway_fee;

export const FORMULA = 'net_profit = sale − cogs − delivery − rto − ad_spend − gateway_fee';

export const termsJson = (terms: Terms) => ({
  sale: terms.sale.toFixed(2),
  cogs: terms.cogs.toFixed(2),
  delivery: terms.delivery.toFixed(2),
  rto: terms.rto.toFixed(2),
  ad_spend: terms.ad_spend.toFixed(2),
  gateway_fee: terms.gateway_fee.toFixed(2),
  net_profit: netProfit(terms).toFixed(2),
});

interface AdSpend {
  id: number;
  spend_date: string;
  platform: 'meta' | 'tiktok' | 'google' | 'other';
  amount: number;
  campaign_code: string;
  product_id: number | null;
  note: string | null;
}

/** The sample company's campaigns, by the source of the orders that they bring. */
const CAMPAIGNS: Record<string, { platform: AdSpend['platform']; code: string }> = {
  MESSENGER: { platform: 'meta', code: 'meta-honey' },
  TIKTOK: { platform: 'tiktok', code: 'tiktok-honey' },
  WOOCOMMERCE: { platform: 'google', code: 'google-search' },
};
export const campaignOf = (company: Store, { source }: Order): string =>
  (hasSamples(company) && CAMPAIGNS[source]?.code) || '';

export const adSpend = sampleTable((company): AdSpend[] => {
  const random = seededRandom(77);
  return Array.from({ length: 60 }, (_, index) => dayFromNow(index - 60)).flatMap((spend_date) =>
    Object.values(CAMPAIGNS).map(({ platform, code }) => ({
      id: company.next('ad-spend'),
      spend_date,
      platform,
      amount: Math.round((platform === 'meta' ? 4200 : 1500) * (0.7 + random() * 0.6)),
      campaign_code: code,
      product_id: null,
      note: null,
    })),
  );
});

export function adSpendWithin(company: Store, range: Range): AdSpend[] {
  const { from, to } = daysOf(range);
  return company.get(adSpend).filter(({ spend_date }) => spend_date >= from && spend_date <= to);
}

export const totalAdSpend = (list: readonly AdSpend[]) => list.reduce((sum, { amount }) => sum + amount, 0);

/** Terms of all orders and the ad spend in a date range. */
export const termsWithin = (company: Store, range: Range): Terms => ({
  ...sumTerms(ordersWithin(company, range).map((order) => termsOf(company, order))),
  ad_spend: totalAdSpend(adSpendWithin(company, range)),
});
