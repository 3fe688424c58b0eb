import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { flag } from '../../../core/fields';
import { required } from '../../../crm/fields';
import {
  ADAPTERS,
  checkCredentials,
  connectCourier,
  courierJson,
  courierOf,
  couriers,
  setPreferredCourier,
} from '../../../crm/orders/couriers';
import { crm } from '../../../services';

const credentials = z.record(z.string(), z.string());

/** The company's couriers and their credentials. */
export default [
  crm.get('/api/v1/couriers/adapters/', {}, () =>
    ADAPTERS.map(({ prefix: _, temper: __, ...adapter }) => adapter),
  ),

  crm.post(
    '/api/v1/couriers/test-connection/',
    { permission: 'feature.courier_management', body: { adapter_code: z.string(), credentials } },
    ({ body }) => ({
      message: `${checkCredentials(body.adapter_code, body.credentials).display_name} accepts these credentials.`,
    }),
  ),

  crm.get(
    '/api/v1/couriers/',
    { query: { include_inactive: flag.optional() } },
    ({ company, query, request }) =>
      company
        .get(couriers)
        .filter(({ active }) => active || query.include_inactive)
        .map((courier) => courierJson(courier, request)),
  ),

  crm.post(
    '/api/v1/couriers/',
    {
      permission: 'feature.courier_management',
      body: { adapter_code: z.string(), display_name: z.string(), credentials, is_preferred: z.boolean() },
    },
    ({ company, request, body: { credentials: given, ...fields } }) => {
      fields.display_name = required(fields.display_name, 'A name');
      const courier = connectCourier(company, fields, given);
      const { webhook_hmac_secret } = courier;
      return { ...courierJson(courier, request), webhook_hmac_secret };
    },
  ),

  crm.patch(
    '/api/v1/couriers/:id/',
    {
      permission: 'feature.courier_management',
      body: {
        display_name: z.string().optional(),
        credentials: credentials.optional(),
        active: z.boolean().optional(),
        is_preferred: z.literal(true).optional(),
        rotate_webhook_secret: z.literal(true).optional(),
      },
    },
    ({ company, request, id, body }) => {
      const courier = courierOf(company, id);
      if (body.display_name !== undefined) courier.display_name = required(body.display_name, 'A name');
      if (body.active !== undefined) courier.active = body.active;
      if (body.is_preferred) setPreferredCourier(company, courier);
      if (!body.rotate_webhook_secret) return courierJson(courier, request);
      courier.webhook_hmac_secret = randomUUID().replaceAll('-', '');
      return { ...courierJson(courier, request), webhook_hmac_secret: courier.webhook_hmac_secret };
    },
  ),

  crm.delete('/api/v1/couriers/:id/', { permission: 'feature.courier_management' }, ({ company, id }) => {
    const all = company.get(couriers);
    all.splice(all.indexOf(courierOf(company, id)), 1);
  }),
];
