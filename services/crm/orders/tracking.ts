import { createHash } from 'node:crypto';
import { isoTime } from '../../core/days';
import { notFound } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { companies } from '../../people';
import { type Contact, contacts } from '../sales/contacts';
import { invoiceNo, orderJson } from './orderRecord';
import { orders } from './orders';
import { shipmentJson, shipments } from './shipments';
import { englishLabel, statusOf } from './statuses';

/** Contacts by the token of their tracking link, which works without a login. */
const links = table(() => new Map<string, { company: Store; contact: Contact }>());

export function trackingPath(store: Store, company: Store, contactId: number): string {
  const token = createHash('sha256')
    .update(`${company.tenantId}:${contactId}`)
    .digest('base64url')
    .slice(0, 22);
  store.get(links).set(token, { company, contact: company.get(contacts).get(contactId) });
  return `/track/${token}`;
}

const COLORS: Record<string, string> = {
  open: 'yellow',
  hold: 'gray',
  confirmed: 'green',
  fulfilment: 'blue',
  terminal_success: 'teal',
  terminal_fail: 'red',
};

export function publicTracking(store: Store, token: string, orderId: number | undefined) {
  const link = store.get(links).get(token);
  if (!link) throw notFound('Link');
  const { company, contact } = link;
  const found = company
    .get(orders)
    .all.filter(
      ({ contact_id, recycled, id }) =>
        contact_id === contact.id && !recycled && (orderId === undefined || id === orderId),
    );
  return {
    company_name: store.get(companies).find(({ tenant_id }) => tenant_id === company.tenantId)?.name ?? '',
    contact: {
      full_name: contact.full_name,
      primary_phone_masked: contact.primary_phone?.replace(/\d(?=(\D*\d){3})/g, '•') ?? '',
    },
    orders: found.reverse().map((order) => {
      const status = statusOf(company, order.status_code);
      return {
        id: order.id,
        invoice_no: invoiceNo(order),
        placed_at: isoTime(order.placed_at),
        status: {
          color: COLORS[status.category] ?? '',
          label_bn: status.label_bn,
          label_en: englishLabel(status),
        },
        items: orderJson(company, order).items.map(({ item_name, qty }) => ({ item_name, qty })),
        shipments: company
          .get(shipments)
          .ofOrder(order.id)
          .map((shipment) => {
            const { awb_no, courier_name, status, tracking_events } = shipmentJson(company, shipment);
            return {
              awb_no,
              courier_name,
              status,
              tracking_events: tracking_events.map(({ raw_status, note, occurred_at }) => ({
                status: raw_status,
                note,
                occurred_at,
              })),
            };
          }),
      };
    }),
  };
}
