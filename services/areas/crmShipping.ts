import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { flag } from '../core/fields';
import { bookShipment, refreshTracking, scan } from '../crm/booking';
import {
  ADAPTERS,
  checkCredentials,
  connect,
  courierJson,
  courierOf,
  couriers,
  prefer,
} from '../crm/couriers';
import { amount, id as oneId, required } from '../crm/fields';
import { orders } from '../crm/orders';
import { parcelLabel } from '../crm/pictures';
import { need } from '../crm/rights';
import { shipmentJson, shipments } from '../crm/shipments';
import { crm } from '../services';

const credentials = z.record(z.string(), z.string());

/** Couriers, the parcels that they carry, and the scanner. */
export default [
  crm.get('/api/v1/couriers/adapters/', {}, () =>
    ADAPTERS.map(({ prefix: _, temper: __, ...adapter }) => adapter),
  ),

  crm.post(
    '/api/v1/couriers/test-connection/',
    { body: { adapter_code: z.string(), credentials } },
    ({ body }) => ({
      message: `${checkCredentials(body.adapter_code, body.credentials).display_name} accepts these credentials.`,
    }),
  ),

  crm.get('/api/v1/couriers/', { query: { include_inactive: flag.optional() } }, ({ company, query }) =>
    company
      .get(couriers)
      .filter(({ active }) => active || query.include_inactive)
      .map(courierJson),
  ),

  crm.post(
    '/api/v1/couriers/',
    {
      body: { adapter_code: z.string(), display_name: z.string(), credentials, is_preferred: z.boolean() },
    },
    ({ company, user, body: { credentials: given, ...fields } }) => {
      need(user, 'feature.courier_management');
      fields.display_name = required(fields.display_name, 'A name');
      const courier = connect(company, fields, given);
      const { webhook_hmac_secret } = courier;
      return Response.json({ ...courierJson(courier), webhook_hmac_secret }, { status: 201 });
    },
  ),

  crm.patch(
    '/api/v1/couriers/:id/',
    {
      body: {
        display_name: z.string().optional(),
        credentials: credentials.optional(),
        active: z.boolean().optional(),
        is_preferred: z.literal(true).optional(),
        rotate_webhook_secret: z.literal(true).optional(),
      },
    },
    ({ company, user, id, body }) => {
      need(user, 'feature.courier_management');
      const courier = courierOf(company, id);
      if (body.display_name !== undefined) courier.display_name = required(body.display_name, 'A name');
      if (body.active !== undefined) courier.active = body.active;
      if (body.is_preferred) prefer(company, courier);
      if (!body.rotate_webhook_secret) return courierJson(courier);
      courier.webhook_hmac_secret = randomUUID().replaceAll('-', '');
      return { ...courierJson(courier), webhook_hmac_secret: courier.webhook_hmac_secret };
    },
  ),

  crm.delete('/api/v1/couriers/:id/', {}, ({ company, user, id }) => {
    need(user, 'feature.courier_management');
    const all = company.get(couriers);
    all.splice(all.indexOf(courierOf(company, id)), 1);
  }),

  crm.get('/api/v1/orders/:id/shipments/', {}, ({ company, request, id }) =>
    company
      .get(shipments)
      .ofOrder(company.get(orders).get(id).id)
      .map((shipment) => shipmentJson(company, shipment, request)),
  ),

  crm.post(
    '/api/v1/orders/:id/shipments/',
    {
      body: {
        courier_id: oneId,
        cod_amount: amount.optional(),
        confirm_duplicate: z.literal(true).optional(),
      },
    },
    ({ company, user, request, id, body }) => {
      need(user, 'action.order.ship');
      const courier = courierOf(company, body.courier_id);
      const shipment = bookShipment(company, user, company.get(orders).get(id), { ...body, courier });
      return Response.json(shipmentJson(company, shipment, request), { status: 201 });
    },
  ),

  crm.get('/api/v1/shipments/:id/', {}, ({ company, request, id }) =>
    shipmentJson(company, company.get(shipments).get(id), request),
  ),

  crm.open.get('/media/labels/:company/:awb', {}, ({ store, params }) =>
    parcelLabel(store.company(Number(params.company)), params.awb ?? ''),
  ),

  crm.post('/api/v1/shipments/:id/sync/', { body: {} }, ({ company, request, id }) => {
    const shipment = company.get(shipments).get(id);
    refreshTracking(company, shipment);
    return { shipment: shipmentJson(company, shipment, request) };
  }),

  crm.post(
    '/api/v1/orders/scan/',
    {
      body: {
        scans: z
          .array(
            z.strictObject({
              awb_no: z.string().min(1),
              status: z.enum(['picked', 'in_transit', 'out_for_delivery', 'delivered', 'hold', 'cancelled']),
            }),
          )
          .min(1),
      },
    },
    ({ company, user, body }) => {
      need(user, 'action.order.scan_status_update');
      return { results: body.scans.map(({ awb_no, status }) => scan(company, user, awb_no, status)) };
    },
  ),
];
