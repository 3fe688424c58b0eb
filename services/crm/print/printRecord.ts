import type { Store } from '../../core/store';
import { campaignOf } from '../figures/figures';
import { orderJson } from '../orders/orderRecord';
import { type Order, orders } from '../orders/orders';
import { shipmentJson, shipments } from '../orders/shipments';
import { contacts } from '../sales/contacts';

/** An order with all fields that templates can print. */
export function printRecord(company: Store, order: Order, request: Request) {
  const { address, area, place } = company.get(contacts).get(order.contact_id);
  const parcel = company.get(shipments).ofOrder(order.id)[0];
  const sent = parcel && shipmentJson(company, parcel, request);
  return {
    ...orderJson(company, order),
    created_at: new Date(order.placed_at).toISOString(),
    tags: order.tags,
    utm: order.source === 'MESSENGER' ? { source: 'facebook', campaign: campaignOf(company, order) } : {},
    confirm_rate: confirmRate(company, order),
    contact_address: address,
    contact_district: place.district,
    contact_area: area || place.thana,
    shipment_summary: sent
      ? {
          awb_no: sent.awb_no,
          courier_name: sent.courier_name,
          status: sent.status,
          cod_amount: sent.cod_amount,
          charge: order.delivery_charge.toFixed(2),
          label_url: sent.label_url,
          booked_at: sent.booked_at,
          last_sync_at: sent.last_sync_at,
        }
      : null,
  };
}

/** Percentage of the phone number's orders that weren't cancelled. */
function confirmRate(company: Store, { receiver }: Order): number {
  const all = company.get(orders).byPhone(receiver.phone);
  const kept = all.filter(({ status_code }) => status_code !== 'cancelled');
  return Math.round((kept.length / Math.max(1, all.length)) * 100);
}
