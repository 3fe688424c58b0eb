import { z } from 'zod';
import { minutesAgo } from '../../../core/days';
import { flag, text } from '../../../core/fields';
import { Refusal } from '../../../core/refusal';
import { type Store, sampleTable } from '../../../core/store';
import { byId } from '../../../crm/byId';
import { nonEmptyText } from '../../../crm/fields';
import { placeOrder } from '../../../crm/orders/ordering';
import { EMPTY_AREA } from '../../../crm/sales/contacts';
import { importStoreProducts } from '../../../crm/settings/storeProducts';
import { products } from '../../../crm/stock/products';
import { crm } from '../../../services';

/** Connected web stores, and orders from them that couldn't be imported. */

const MANAGER = 'feature.store_integrations';
const secret = () => crypto.randomUUID().replaceAll('-', '');

export const connections = sampleTable(() => [
  connection(1, 'Honey House shop', 'https://shop.honey.example', true),
  connection(2, 'Old gift shop', 'https://gifts.honey.example', false),
]);

function connection(id: number, display_name: string, store_url: string, active: boolean) {
  return {
    id,
    display_name,
    store_url,
    provider_code: 'woocommerce',
    active,
    delivery_mode: 'crm_direct' as 'crm_direct' | 'wc_order',
    webhook_token: secret(),
  };
}

const connectionJson = (one: ReturnType<typeof connection>, request: Request) => ({
  ...one,
  webhook_url: new URL(`/merchant/api/v1/webhooks/woocommerce/${one.id}/`, request.url).href,
});
const storeOf = (company: Store, id: number) => byId(company.get(connections), id, 'Store');

const importErrors = sampleTable(() =>
  [
    importError(1, '41377', 'missing_sku', ['HNY-WLD-500', 'HNY-WLD-1KG'], 50),
    importError(2, '41402', 'missing_sku', ['GIFT-EID'], 300),
    importError(3, null, 'invalid_phone', null, 2900),
  ].map((error, index) =>
    index === 2 ? { ...error, reason_detail: 'The phone "12345" is too short.' } : error,
  ),
);

function importError(
  id: number,
  external_order_id: string | null,
  reason_code: string,
  missing_skus: string[] | null,
  minutes: number,
) {
  return {
    id,
    external_order_id,
    reason_code,
    reason_detail: null as string | null,
    missing_skus,
    status: 'open',
    order_id: null as number | null,
    created_at: minutesAgo(minutes),
  };
}

/** Finds an import error, and refuses one that was dismissed in the meantime. */
function findOpenError(company: Store, id: number) {
  const error = byId(company.get(importErrors), id, 'Import error');
  if (error.status === 'dismissed') {
    throw new Refusal(409, 'This import error has been dismissed already.', 'not_open');
  }
  return error;
}

const credentials = z.strictObject({ consumer_key: nonEmptyText, consumer_secret: nonEmptyText });

/** Checks the format of the store's API keys. */
function checkKeys({ consumer_key, consumer_secret }: z.output<typeof credentials>): void {
  if (!consumer_key.startsWith('ck_') || !consumer_secret.startsWith('cs_')) {
    throw new Refusal(400, 'The store refused these keys.', 'store_refused');
  }
}

function findBySku(company: Store, sku: string) {
  for (const product of company.get(products)) {
    if (product.sku === sku) return { product_id: product.id, qty: 1 };
    const variant = product.variants.find((one) => one.sku === sku);
    if (variant) return { product_id: product.id, variant_id: variant.id, qty: 1 };
  }
  return null;
}

/** A typed URL. Invalid ones are rejected with a readable message. */
const storeUrl = z.string().transform((typed) => {
  if (z.url({ protocol: /^https?$/ }).safeParse(typed).success) return typed;
  throw new Refusal(400, 'Enter the whole address of the store, with https:// before it.', 'invalid_url');
});

export default [
  crm.get(
    '/api/v1/store-connections/',
    { permission: [MANAGER, 'feature.product'], query: { include_inactive: flag.optional() } },
    ({ company, query, request }) =>
      company
        .get(connections)
        .filter(({ active }) => active || query.include_inactive)
        .map((store) => connectionJson(store, request)),
  ),

  crm.post(
    '/api/v1/store-connections/',
    {
      permission: MANAGER,
      body: {
        display_name: nonEmptyText,
        store_url: storeUrl,
        credentials,
        register_webhook: z.boolean(),
      },
    },
    ({ company, body, request }) => {
      checkKeys(body.credentials);
      const all = company.get(connections);
      const created = connection(
        company.next('store', all.at(-1)?.id),
        body.display_name,
        body.store_url,
        true,
      );
      all.push(created);
      return { ...connectionJson(created, request), webhook_secret: secret() };
    },
  ),

  crm.post(
    '/api/v1/store-connections/test/',
    { permission: MANAGER, body: { store_url: storeUrl, credentials } },
    ({ body }) => {
      checkKeys(body.credentials);
      return { message: `${new URL(body.store_url).hostname} answered.` };
    },
  ),

  crm.patch(
    '/api/v1/store-connections/:id/',
    {
      permission: MANAGER,
      body: {
        display_name: nonEmptyText.optional(),
        active: z.boolean().optional(),
        delivery_mode: z.enum(['crm_direct', 'wc_order']).optional(),
        rotate_webhook_secret: z.literal(true).optional(),
      },
    },
    ({ company, id, request, body: { rotate_webhook_secret, ...changes } }) => {
      const store = Object.assign(storeOf(company, id), changes);
      return {
        ...connectionJson(store, request),
        // An inactive store can't be given the new secret.
        webhook_sync: rotate_webhook_secret && !store.active ? 'the store does not answer' : 'ok',
        ...(rotate_webhook_secret && { webhook_secret: secret() }),
      };
    },
  ),

  crm.delete('/api/v1/store-connections/:id/', { permission: MANAGER }, ({ company, id }) => {
    const all = company.get(connections);
    all.splice(all.indexOf(storeOf(company, id)), 1);
  }),

  crm.post(
    '/api/v1/store-connections/:id/sync-products/',
    { permission: [MANAGER, 'feature.product'], body: {} },
    ({ company, id }) => {
      storeOf(company, id);
      importStoreProducts(company);
      return { queued: true };
    },
  ),

  crm.get(
    '/api/v1/store-import-errors/',
    { permission: MANAGER, query: { status: text.optional() } },
    ({ company, query }) =>
      company
        .get(importErrors)
        .filter(({ status }) => !query.status || status === query.status)
        .map(({ order_id: _, ...error }) => error),
  ),

  crm.post(
    '/api/v1/store-import-errors/:id/retry/',
    { permission: MANAGER, body: {} },
    ({ company, id, user }) => {
      const error = findOpenError(company, id);
      if (error.order_id) return { order_id: error.order_id };
      const items = (error.missing_skus ?? []).map((sku) => findBySku(company, sku));
      // Stays open until the catalogue has every missing SKU.
      if (items.length === 0 || items.includes(null)) return {};
      const order = placeOrder(company, {
        contact_id: 1,
        receiver: { name: 'Web customer', phone: '01711000001', address: 'House 14', place: EMPTY_AREA },
        items: items.flatMap((item) => item ?? []),
        source: 'WOOCOMMERCE',
        status_code: 'preorder',
        user_id: user.user_id,
      });
      Object.assign(error, { status: 'imported', order_id: order.id });
      return { order_id: order.id };
    },
  ),

  crm.post(
    '/api/v1/store-import-errors/:id/dismiss/',
    { permission: MANAGER, body: {} },
    ({ company, id }) => {
      const error = findOpenError(company, id);
      if (error.order_id) {
        throw new Refusal(409, `This has been imported already, as order ${error.order_id}.`, 'not_open');
      }
      error.status = 'dismissed';
      return {};
    },
  ),
];
