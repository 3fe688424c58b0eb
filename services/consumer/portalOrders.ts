import { isoTime } from '../core/days';
import { notFound } from '../core/refusal';
import type { Store } from '../core/store';
import { ordersOfPhones } from '../crm/orders/ordering';
import { shipments, trackingOf } from '../crm/orders/shipments';
import { buyerStatus } from '../crm/orders/statuses';
import { type Consumer, companies } from '../people';
import { chatOrders, phonesOf, platformId } from './identity';

/** Orders of all companies, as shown to the consumer. */

/** Statuses while a courier has the parcel, in order. */
const SHIPPING_STEPS = ['handed_to_courier', 'in_transit', 'out_for_delivery'];
const PARCEL_STATUS: Record<string, string> = {
  picked: 'handed_to_courier',
  in_transit: 'in_transit',
  out_for_delivery: 'out_for_delivery',
};

export const companyOf = (store: Store, tenantId: number) => {
  const company = store.get(companies).find(({ tenant_id }) => tenant_id === tenantId);
  if (!company) throw notFound('Company');
  return company;
};

/** Newest first. */
export function ordersOf(store: Store, person: Consumer) {
  const placed = store.get(chatOrders).filter(({ consumer_id }) => consumer_id === person.id);
  return ordersOfPhones(store, phonesOf(person), placed)
    .filter(({ order }) => order.status_code !== 'incomplete')
    .map((found) => portalOrder(store, found));
}

export type PortalOrder = ReturnType<typeof portalOrder>;

function portalOrder(store: Store, { tenant_id, order, history }: ReturnType<typeof ordersOfPhones>[number]) {
  const company = companyOf(store, tenant_id);
  const steps = [
    ...history.flatMap(({ to_code, occurred_at }) => {
      const portal_status = buyerStatus(to_code);
      return portal_status ? [{ portal_status, occurred_at }] : [];
    }),
    ...store
      .company(tenant_id)
      .get(shipments)
      .ofOrder(order.id)
      .flatMap(trackingOf)
      .flatMap(({ mapped_status, occurred_at }) => {
        const portal_status = PARCEL_STATUS[mapped_status];
        return portal_status ? [{ portal_status, occurred_at: isoTime(occurred_at) }] : [];
      }),
  ]
    .sort((one, other) => one.occurred_at.localeCompare(other.occurred_at))
    .filter(({ portal_status }, index, all) => isProgress(portal_status, all[index - 1]?.portal_status));
  const last = steps.at(-1);
  return {
    id: platformId(tenant_id, order.id),
    order_number: order.invoice_no,
    company_name: company.name,
    company_logo_url: company.logo_url || null,
    tenant_id,
    portal_status: last?.portal_status ?? 'placed',
    amount: order.grand_total,
    placed_at: order.placed_at,
    updated_at: last?.occurred_at ?? order.placed_at,
    courier_tracking: order.shipment_summary && { awb_no: order.shipment_summary.awb_no },
    line_items: order.items.map(({ item_name, qty, product_image }) => ({
      name: item_name,
      qty,
      image: product_image ? `/crm${product_image}` : null,
    })),
    status_history: steps,
  };
}

/** Both the company and the courier report statuses, so repeated and earlier ones are skipped. */
function isProgress(status: string, previous: string | undefined): boolean {
  const step = SHIPPING_STEPS.indexOf(status);
  return status !== previous && !(step >= 0 && step < SHIPPING_STEPS.indexOf(previous ?? ''));
}
