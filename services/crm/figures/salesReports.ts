import { dayOf } from '../../../common/values/days';
import { daysAgo, isoTime } from '../../core/days';
import { groupBy } from '../../core/groupBy';
import type { Store } from '../../core/store';
import { decimalText } from '../amounts';
import { historyOf } from '../orders/changes';
import { grandTotal, latestOrder, type Order, orders } from '../orders/orders';
import { contacts } from '../sales/contacts';
import { colleague } from '../staff/staff';
import { products } from '../stock/products';
import { stockRows } from '../stock/stock';
import { itemNames } from '../stock/stockItems';
import { byStatus, countWithStatus, deliveredShare, money, percent } from './counts';
import { keptQty, netProfit, ordersWithin, type Range, revenue, termsWithin, wasReturned } from './figures';

/** Reports on the orders placed in a date range, by their current status. */

/** Number of approved orders, whatever their status is now. */
const confirmed = (placed: readonly Order[]) =>
  placed.filter(({ workflow_code }) => workflow_code === 'approved').length;

/** KPIs of a date range, by name. */
export function kpisOf(company: Store, range: Range) {
  const placed = ordersWithin(company, range);
  const terms = termsWithin(company, range);
  return {
    total_orders: placed.length,
    confirmed_orders: confirmed(placed),
    shipped_orders: countWithStatus(placed, 'shipped'),
    delivered_orders: countWithStatus(placed, 'delivered'),
    cancelled_orders: countWithStatus(placed, 'cancelled'),
    return_orders: placed.filter(wasReturned).length,
    revenue: money(terms.sale),
    net_profit: money(netProfit(terms)),
    estimated_profit: money(netProfit(terms) * deliveredShare(placed, 1)),
    cogs: money(terms.cogs),
    courier_cost: money(terms.delivery),
    rto_cost: money(terms.rto),
    ad_spend: money(terms.ad_spend),
    gateway_fee: money(terms.gateway_fee),
    pending_cod: money(
      placed
        .filter(({ status_code }) => status_code === 'shipped')
        .reduce((sum, order) => sum + Math.max(0, grandTotal(order) - order.advance_paid), 0),
    ),
  };
}

export function overview(company: Store, range: Range) {
  const placed = ordersWithin(company, range);
  const web = placed.filter(({ source }) => source === 'WEB' || source === 'WOOCOMMERCE');
  const begun = placed.filter(({ began_incomplete }) => began_incomplete);
  const incomplete = countWithStatus(placed, 'incomplete');
  return {
    kpis: kpisOf(company, range),
    orders_by_status: Object.fromEntries(byStatus(placed).map((one) => [one.status, one.count])),
    funnel: {
      web: web.length,
      incomplete,
      confirmed: confirmed(placed),
      drop_pct: {
        web_to_incomplete: percent(countWithStatus(web, 'incomplete'), web.length),
        incomplete_to_confirmed: percent(confirmed(begun), begun.length),
      },
    },
  };
}

/** Return rate in percent above which a product is listed. */
const HIGH_RETURN = 10;

/** Ordered products, the best-selling first. */
export function soldProducts(company: Store, range: Range) {
  const lines = ordersWithin(company, range)
    .filter(({ status_code }) => !['incomplete', 'cancelled', 'lost'].includes(status_code))
    .flatMap((order) => order.items.map((line) => ({ line, kept: keptQty(order, line) })));
  return [...groupBy(lines, ({ line }) => line.product_id)]
    .map(([product_id, list]) => ({
      product_id,
      item_name: itemNames(company, { product_id, variant_id: 0 }).product_name_bn,
      qty: list.reduce((sum, { kept }) => sum + kept, 0),
      revenue: money(list.reduce((sum, { line, kept }) => sum + kept * line.unit_price, 0)),
      return_pct: percent(list.filter(({ line, kept }) => kept < line.qty).length, list.length),
    }))
    .sort((one, other) => other.qty - one.qty);
}

export function productReport(company: Store, range: Range) {
  const sold = soldProducts(company, range);
  const stock = stockRows(company).filter(({ never_stocked }) => !never_stocked);
  return {
    top_selling: { rows: sold.slice(0, 10) },
    high_return: {
      threshold_pct: HIGH_RETURN,
      rows: sold
        .filter(({ return_pct }) => return_pct >= HIGH_RETURN)
        .map(({ product_id, item_name, return_pct }) => ({ product_id, item_name, return_pct })),
    },
    low_dead_stock: {
      rows: [...groupBy(stock, ({ product_id }) => product_id)]
        .map(([product_id, rows]) => {
          const on_hand = rows.reduce((sum, row) => sum + row.on_hand, 0);
          const reserved = rows.reduce((sum, row) => sum + row.reserved, 0);
          const item_name = itemNames(company, { product_id, variant_id: 0 }).product_name_bn;
          return { product_id, item_name, available: on_hand - reserved, on_hand, reserved };
        })
        .sort((one, other) => one.available - other.available)
        .slice(0, 5)
        .map(({ available, on_hand, reserved, ...product }) => ({
          ...product,
          available: decimalText(available),
          on_hand: decimalText(on_hand),
          reserved: decimalText(reserved),
        })),
    },
    profitability_matrix: {
      rows: company
        .get(products)
        .filter(({ status }) => status === 'published')
        .map(({ id, name_bn, sell_price, cost_price }) => ({
          product_id: id,
          item_name: name_bn,
          sell_price,
          cost_price,
          margin_pct: percent(Number(sell_price) - Number(cost_price), Number(sell_price)),
        })),
    },
  };
}

/** Orders that have been stuck in a status for more than two days. */
export function bottlenecks(company: Store, range: Range) {
  const stuck = ordersWithin(company, range).filter(
    ({ status_updated_at }) => status_updated_at < daysAgo(2),
  );
  const category = (id: string, label: string, limit: number, test: (order: Order) => boolean) => {
    const found = stuck.filter(test).length;
    return { id, label, count: found, severity: found > limit ? 'alert' : 'ok' };
  };
  const hasStatus = (code: string) => (order: Order) => order.status_code === code;
  return [
    category(
      'unassigned',
      'Nobody assigned',
      20,
      (order) => order.workflow_code === 'raw' && !order.assigned_user,
    ),
    category('waiting_payment', 'Waiting for payment', 25, hasStatus('waiting_payment')),
    category('not_handed_over', 'Ready, not handed to the courier', 5, hasStatus('rts')),
    category('returning', 'On the way back', 50, hasStatus('pending_return')),
  ];
}

export const agents = (company: Store, range: Range) =>
  [...groupBy(ordersWithin(company, range), ({ assigned_user }) => assigned_user)].flatMap(
    ([user_id, list]) =>
      user_id === null
        ? []
        : [
            {
              user_id,
              full_name: colleague(company, user_id)?.full_name ?? '',
              assigned: list.length,
              delivered: countWithStatus(list, 'delivered'),
              revenue: money(revenue(company, list)),
              cancel_pct: percent(countWithStatus(list, 'cancelled'), list.length),
              return_pct: percent(list.filter(wasReturned).length, list.length),
            },
          ],
  );

/** Customers by revenue, the highest first. */
export const customers = (company: Store, range: Range, most = Number.POSITIVE_INFINITY) =>
  [...groupBy(ordersWithin(company, range), ({ contact_id }) => contact_id)]
    .map(([contact_id, list]) => ({ contact_id, list, spent: revenue(company, list) }))
    .sort((one, other) => other.spent - one.spent)
    .slice(0, most)
    .map(({ contact_id, list, spent }) => {
      const { full_name, primary_phone } = company.get(contacts).get(contact_id);
      const all = primary_phone ? company.get(orders).byPhone(primary_phone) : list;
      return {
        contact_id,
        full_name,
        phone: primary_phone ?? '',
        orders: list.length,
        revenue: money(spent),
        last_placed: dayOf(latestOrder(list)?.placed_at ?? 0),
        repeat: all.length > 1,
      };
    });

export const activity = (company: Store, range: Range) =>
  ordersWithin(company, range)
    .slice(-40)
    .flatMap((order) => historyOf(order).map((event, index) => ({ order, event, index })))
    .sort((one, other) => other.event.occurred_at - one.event.occurred_at)
    .slice(0, 50)
    .map(({ order, event, index }) => ({
      id: order.id * 100 + index,
      event_type: index === 0 ? 'order.created' : 'order.status-changed',
      aggregate_id: order.id,
      payload: { from: event.from_code, to: event.to_code },
      actor_name: colleague(company, event.actor_user_id)?.full_name ?? null,
      occurred_at: isoTime(event.occurred_at),
    }));

export const districts = (company: Store, range: Range) =>
  [...groupBy(ordersWithin(company, range), ({ receiver }) => receiver.place.district)]
    .filter(([district]) => district)
    .map(([district, list]) => ({
      district,
      order_count: list.length,
      delivered: countWithStatus(list, 'delivered'),
      delivery_rate: Math.round(deliveredShare(list) * 1000) / 1000,
      revenue: money(revenue(company, list)),
    }));
