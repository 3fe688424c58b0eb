import { z } from 'zod';
import { amount, id as oneId } from '../../../crm/fields';
import { bookShipment, refreshTracking, scanParcel } from '../../../crm/orders/booking';
import { courierOf } from '../../../crm/orders/couriers';
import { orders } from '../../../crm/orders/orders';
import { shipmentJson, shipments } from '../../../crm/orders/shipments';
import { parcelLabel } from '../../../crm/stock/pictures';
import { crm } from '../../../services';

/** Shipments with couriers, and the parcel scanner. */
export default [
  crm.get('/api/v1/orders/:id/shipments/', {}, ({ company, request, id }) =>
    company
      .get(shipments)
      .ofOrder(company.get(orders).get(id).id)
      .map((shipment) => shipmentJson(company, shipment, request)),
  ),

  crm.post(
    '/api/v1/orders/:id/shipments/',
    {
      permission: 'action.order.ship',
      body: {
        courier_id: oneId,
        cod_amount: amount.optional(),
        confirm_duplicate: z.literal(true).optional(),
      },
    },
    ({ company, user, request, id, body }) => {
      const courier = courierOf(company, body.courier_id);
      const shipment = bookShipment(company, user, company.get(orders).get(id), { ...body, courier });
      return shipmentJson(company, shipment, request);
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
      permission: 'action.order.scan_status_update',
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
    ({ company, user, body }) => ({
      results: body.scans.map(({ awb_no, status }) => scanParcel(company, user, awb_no, status)),
    }),
  ),
];
