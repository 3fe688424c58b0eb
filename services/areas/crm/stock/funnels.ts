import { z } from 'zod';
import { flag } from '../../../core/fields';
import { notFound, Refusal } from '../../../core/refusal';
import { hasSamples, type Store, table } from '../../../core/store';
import { byId } from '../../../crm/byId';
import { nonEmptyText, id as oneId } from '../../../crm/fields';
import { invoiceNo } from '../../../crm/orders/orderRecord';
import { checkOut, saveIncompleteOrder } from '../../../crm/stock/funnelOrders';
import { productOf } from '../../../crm/stock/products';
import { companies } from '../../../people';
import { crm } from '../../../services';

/** Sales funnels: a public page with one product. */

interface FunnelPage {
  id: number;
  page_type: 'landing' | 'checkout';
  display_order: number;
  content: Record<string, unknown>;
}

interface Funnel {
  id: number;
  slug: string;
  name_bn: string;
  product_id: number | null;
  config: object;
  active: boolean;
  pages: FunnelPage[];
}

const funnels = table((company): Funnel[] => {
  const funnel = (
    slug: string,
    name_bn: string,
    product_id: number | null,
    headline: string,
    cta: string,
  ) => ({
    id: company.next('funnel'),
    slug,
    name_bn,
    product_id,
    config: {},
    active: true,
    pages: [
      page(company, { page_type: 'landing', content: { headline }, display_order: 0 }),
      page(company, { page_type: 'checkout', content: { cta }, display_order: 1 }),
    ],
  });
  if (!hasSamples(company)) return [];
  return [
    funnel(
      'khalisha-honey',
      'খলিসা মধু',
      1,
      'Honey straight from the Sundarbans, 1 kg for 1250 taka',
      'Order now',
    ),
    funnel('eid-ghee', 'ঈদের ঘি', 9, ' ', ''),
    { ...funnel('coming-soon', 'শীঘ্রই আসছে', null, 'Something new', 'Order now'), active: false },
    checkoutFirst(
      funnel('sreemangal-tea', 'শ্রীমঙ্গলের চা', 17, 'বাগান থেকে সরাসরি আপনার কাপে: ৪০০ গ্রাম ৩২০ টাকা', 'এখনই অর্ডার করুন'),
    ),
  ];
});

/** Clients have to sort pages by `display_order`, so one sample funnel lists them in reverse. */
const checkoutFirst = (funnel: Funnel): Funnel => ({ ...funnel, pages: funnel.pages.toReversed() });

const page = (company: Store, fields: Omit<FunnelPage, 'id'>) => ({
  id: company.next('funnel-page'),
  ...fields,
});

const pageFields = {
  page_type: z.enum(['landing', 'checkout']),
  content: z.record(z.string(), z.string()),
  display_order: z.number().int(),
};
const funnelFields = {
  slug: z.string(),
  name_bn: z.string(),
  product_id: oneId.nullable(),
  config: z.strictObject({}),
  active: z.boolean(),
};

const visitor = { name: nonEmptyText, phone: nonEmptyText, device_id: nonEmptyText };

const funnelOf = (company: Store, id: number) => byId(company.get(funnels), id, 'Funnel');

/** Slugs are shared by the funnels of all companies. */
const byAddress = (store: Store, slug: string | undefined) =>
  store
    .get(companies)
    .flatMap(({ tenant_id, name }) => {
      const company = store.company(tenant_id);
      return company.get(funnels).map((funnel) => ({ company, company_name: name, funnel }));
    })
    .find(({ funnel }) => funnel.slug === slug);

function openFunnel(store: Store, slug: string | undefined) {
  const found = byAddress(store, slug);
  if (!found?.funnel.active) throw notFound('Funnel');
  return found;
}

/** Refuses orders in a funnel without a product. */
function openShop(store: Store, slug: string | undefined) {
  const { company, funnel } = openFunnel(store, slug);
  if (funnel.product_id === null) throw new Refusal(409, 'This funnel sells nothing yet.', 'missing_product');
  return { company, productId: funnel.product_id };
}

function check(
  store: Store,
  company: Store,
  { slug, name_bn, product_id }: Pick<Funnel, 'slug' | 'name_bn' | 'product_id'>,
  id?: number,
) {
  if (!name_bn) throw new Refusal(400, 'A funnel needs a name.', 'invalid_funnel');
  if (!/^[a-z0-9-]+$/.test(slug)) {
    throw new Refusal(400, 'A slug is made of small letters, digits and hyphens.', 'invalid_slug');
  }
  const taken = byAddress(store, slug)?.funnel;
  if (taken && !(taken.id === id && company.get(funnels).includes(taken))) {
    throw new Refusal(409, `The address /f/${slug} is taken.`, 'duplicate_slug');
  }
  if (product_id !== null) productOf(company, product_id);
}

export default [
  crm.get('/api/v1/funnels/', { query: { active_only: flag.optional() } }, ({ company, query }) =>
    company.get(funnels).filter(({ active }) => active || !query.active_only),
  ),
  crm.get('/api/v1/funnels/:id/', {}, ({ company, id }) => funnelOf(company, id)),

  crm.post(
    '/api/v1/funnels/',
    { body: { ...funnelFields, pages: z.array(z.strictObject(pageFields)) } },
    ({ store, company, body: { pages, ...fields } }) => {
      check(store, company, fields);
      const created = {
        id: company.next('funnel', company.get(funnels).at(-1)?.id),
        ...fields,
        pages: pages.map((one) => page(company, one)),
      };
      company.get(funnels).push(created);
      return created;
    },
  ),
  crm.patch('/api/v1/funnels/:id/', { body: funnelFields }, ({ store, company, id, body }) => {
    const funnel = funnelOf(company, id);
    check(store, company, body, id);
    return Object.assign(funnel, body);
  }),
  crm.post('/api/v1/funnels/:id/pages/', { body: pageFields }, ({ company, id, body }) => {
    const created = page(company, body);
    funnelOf(company, id).pages.push(created);
    return created;
  }),
  crm.patch(
    '/api/v1/funnels/:id/pages/:page/',
    { body: { content: pageFields.content } },
    ({ company, id, params, body }) =>
      Object.assign(byId(funnelOf(company, id).pages, Number(params.page), 'Funnel page'), body),
  ),

  crm.open.get('/api/v1/public/funnels/:slug/', {}, ({ store, params }) => {
    const { company_name, funnel } = openFunnel(store, params.slug);
    const { name_bn, product_id, pages } = funnel;
    return { company_name, name_bn, product_id, pages };
  }),
  crm.open.post('/api/v1/public/funnels/:slug/capture/', { body: visitor }, ({ store, params, body }) => {
    const { company, productId } = openShop(store, params.slug);
    saveIncompleteOrder(company, productId, body);
  }),
  crm.open.post(
    '/api/v1/public/funnels/:slug/checkout/',
    {
      body: {
        ...visitor,
        address: nonEmptyText,
        district: nonEmptyText.optional(),
        qty: z.number().int().positive(),
        idempotency_key: z.uuid(),
      },
    },
    ({ store, params, body }) => {
      const { company, productId } = openShop(store, params.slug);
      const order = checkOut(company, productId, body);
      return { order: { id: order.id, invoice_no: invoiceNo(order), status_code: order.status_code } };
    },
  ),
];
