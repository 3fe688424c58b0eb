import { createECDH } from 'node:crypto';
import { z } from 'zod';
import { table } from '../../core/store';
import { account } from '../../services';

/** Devices subscribed to push notifications, by account and product. */

interface PushDevice {
  /** Address at the browser's push service, or the phone's token. */
  address: string;
  accountId: number;
  product: string;
  keys?: { p256dh: string; auth: string };
}

export const pushDevices = table(() => new Map<string, PushDevice>());

/** Application server key of the push subscriptions: a point on P-256, uncompressed. */
const serverKey = table(() => createECDH('prime256v1').generateKeys('base64url'));

const product = z.enum(['account', 'erp', 'crm']);
const bytes = (length: number) =>
  z
    .base64url()
    .refine((text) => Buffer.from(text, 'base64url').length === length, `must hold ${length} bytes`);

export default [
  account.open.get('/push/vapid-public-key', {}, ({ store }) => ({ public_key: store.get(serverKey) })),

  account.post(
    '/push/subscribe',
    {
      body: {
        subscription: z.strictObject({
          endpoint: z.url({ protocol: /^https$/ }),
          keys: z.strictObject({ p256dh: bytes(65), auth: bytes(16) }),
        }),
        product,
      },
    },
    ({ store, account: person, body }) => {
      const { endpoint, keys } = body.subscription;
      const device = { address: endpoint, accountId: person.id, product: body.product, keys };
      store.get(pushDevices).set(endpoint, device);
    },
  ),

  account.post('/push/unsubscribe', { body: { endpoint: z.string() } }, ({ store, body }) => {
    store.get(pushDevices).delete(body.endpoint);
  }),

  account.post(
    '/push/device',
    { body: { fcm_token: z.string().min(1), product } },
    ({ store, account: person, body }) => {
      const device = { address: body.fcm_token, accountId: person.id, product: body.product };
      store.get(pushDevices).set(body.fcm_token, device);
    },
  ),

  account.post('/push/device/unsubscribe', { body: { fcm_token: z.string() } }, ({ store, body }) => {
    store.get(pushDevices).delete(body.fcm_token);
  }),
];
