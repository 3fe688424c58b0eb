import { z } from 'zod';
import { boundaryTime } from '../../../core/days';
import { day } from '../../../core/fields';
import { Refusal } from '../../../core/refusal';
import { type Store, sampleTable, table } from '../../../core/store';
import { decimalText } from '../../../crm/amounts';
import { byId } from '../../../crm/byId';
import { amount, nonEmptyText, id as oneId } from '../../../crm/fields';
import { addItems } from '../../../crm/orders/orderEdits';
import { type Order, orders } from '../../../crm/orders/orders';
import { crossSellLines } from '../../../crm/staff/commissions';
import { productOf } from '../../../crm/stock/products';
import { crm } from '../../../services';

/** Upsell offers to customers, and how often they are accepted. */

const TYPES = ['checkout_bump', 'post_order_wa'] as const;
const STATUSES = ['draft', 'live', 'paused'] as const;

interface Offer {
  id: number;
  code: string;
  name_bn: string;
  offer_type: (typeof TYPES)[number];
  product_id: number;
  variant_id: number | null;
  unit_price: number | null;
  qty: number;
  targeting: { product_ids?: number[] | undefined; min_subtotal?: string | undefined };
  wa_template_code: string | null;
  script_bn: string | null;
  status: (typeof STATUSES)[number];
}

const offers = sampleTable((): Offer[] => {
  const plain = {
    variant_id: null,
    unit_price: null,
    qty: 1,
    wa_template_code: null,
    script_bn: null,
    offer_type: 'checkout_bump',
    status: 'live',
  } as const;
  return [
    {
      ...plain,
      id: 1,
      code: 'litchi_with_khalisha',
      name_bn: 'সাথে লিচু ফুলের মধু',
      product_id: 2,
      variant_id: 4,
      targeting: { product_ids: [1] },
    },
    {
      ...plain,
      id: 2,
      code: 'honey_after_order',
      name_bn: 'অর্ডারের পরে খলিসা মধু',
      offer_type: 'post_order_wa',
      product_id: 1,
      unit_price: 650,
      targeting: { min_subtotal: '1000.0000' },
      wa_template_code: 'upsell_honey',
      status: 'paused',
    },
    {
      ...plain,
      id: 3,
      code: 'gift_box',
      name_bn: 'উপহার বাক্স',
      product_id: 20,
      targeting: {},
      status: 'draft',
    },
  ];
});

const offerJson = ({ unit_price, qty, ...offer }: Offer) => ({
  ...offer,
  unit_price: unit_price === null ? null : unit_price.toFixed(4),
  qty: qty.toFixed(4),
});

const orderValue = ({ items }: Order) =>
  items.reduce((sum, { qty, unit_price }) => sum + qty * unit_price, 0);

/** Whether the order meets the offer's targeting: certain products, or a minimum subtotal. */
const meetsTargeting = ({ targeting, product_id }: Offer, order: Order) =>
  (!targeting.product_ids ||
    order.items.some(
      (line) => line.product_id !== product_id && targeting.product_ids?.includes(line.product_id),
    )) &&
  orderValue(order) >= Number(targeting.min_subtotal ?? 0);

function offerResult(offer: Offer, placed: readonly Order[]) {
  const shown = offer.status === 'draft' ? [] : placed.filter((order) => meetsTargeting(offer, order));
  const taken = shown.flatMap((order) => {
    const line = crossSellLines(order).find(({ product_id }) => product_id === offer.product_id);
    return line ? [line.cross_sell_qty * line.unit_price] : [];
  });
  return {
    id: offer.id,
    code: offer.code,
    name_bn: offer.name_bn,
    offer_type: offer.offer_type,
    status: offer.status,
    impressions: shown.length,
    accepts: taken.length,
    revenue: taken.reduce((sum, value) => sum + value, 0),
  };
}

const figures = <Result extends { impressions: number; accepts: number; revenue: number }>(one: Result) => ({
  ...one,
  conversion_pct: one.impressions ? ((one.accepts / one.impressions) * 100).toFixed(1) : '0.0',
  revenue: decimalText(one.revenue),
});

interface Acceptance {
  id: number;
  order_id: number;
  incremental_revenue: string;
}

/** Accepted offers by idempotency key. */
const acceptances = table(() => new Map<string, Acceptance>());
/** WhatsApp offers by offer and order, so that none is sent twice. */
const messages = table(() => new Map<string, { campaign_send_id: number; message_cost: string }>());

const WHATSAPP_COST = 0.85;

function liveOffer(company: Store, id: number, type?: Offer['offer_type']): Offer {
  const offer = byId(company.get(offers), id, 'Offer');
  if (offer.status !== 'live')
    throw new Refusal(409, `The offer ${offer.code} is not live.`, 'offer_not_live');
  if (type && offer.offer_type !== type) {
    throw new Refusal(409, `The offer ${offer.code} is for the checkout.`, 'wrong_offer_type');
  }
  return offer;
}

const decimalInput = z.string().regex(/^\d+(\.\d+)?$/);

export default [
  crm.get(
    '/api/v1/upsell/offers/',
    { permission: 'feature.upsell_session', query: { offer_type: z.enum(TYPES).optional() } },
    ({ company, query }) =>
      company
        .get(offers)
        .filter(({ offer_type }) => !query.offer_type || offer_type === query.offer_type)
        .map(offerJson),
  ),

  crm.post(
    '/api/v1/upsell/offers/',
    {
      permission: 'feature.upsell_session',
      body: {
        code: nonEmptyText,
        name_bn: nonEmptyText,
        offer_type: z.enum(TYPES),
        product_id: oneId,
        variant_id: oneId.nullable(),
        unit_price: amount.nullable(),
        qty: amount,
        targeting: z.strictObject({
          product_ids: z.array(oneId).min(1).optional(),
          min_subtotal: decimalInput.optional(),
        }),
        wa_template_code: nonEmptyText.nullable(),
        script_bn: nonEmptyText.nullable(),
        status: z.literal('draft'),
      },
    },
    ({ company, body }) => {
      productOf(company, body.product_id);
      const all = company.get(offers);
      const created = { id: company.next('upsell-offer', all.at(-1)?.id), ...body };
      all.push(created);
      return offerJson(created);
    },
  ),

  crm.post(
    '/api/v1/upsell/offers/:id/status/',
    { permission: 'feature.upsell_session', body: { status: z.enum(STATUSES) } },
    ({ company, id, body }) => offerJson(Object.assign(byId(company.get(offers), id, 'Offer'), body)),
  ),

  crm.post(
    '/api/v1/upsell/resolve/',
    {
      permission: 'feature.upsell_session',
      body: {
        offer_type: z.enum(TYPES),
        product_ids: z.array(oneId),
        subtotal: decimalInput.optional(),
      },
    },
    ({ company, body }) =>
      company
        .get(offers)
        .filter(
          ({ status, offer_type, targeting }) =>
            status === 'live' &&
            offer_type === body.offer_type &&
            (!targeting.product_ids || targeting.product_ids.some((id) => body.product_ids.includes(id))) &&
            Number(body.subtotal ?? 0) >= Number(targeting.min_subtotal ?? 0),
        )
        .map(offerJson),
  ),

  crm.post(
    '/api/v1/upsell/accept/',
    {
      permission: 'feature.upsell_session',
      body: { offer_id: oneId, order_id: oneId, contact_id: oneId.optional(), accept_uid: nonEmptyText },
    },
    ({ company, user, body: { offer_id, order_id, contact_id, accept_uid } }) => {
      const known = company.get(acceptances).get(accept_uid);
      if (known) return known;
      const offer = liveOffer(company, offer_id);
      const order = company.get(orders).get(order_id);
      if (contact_id && contact_id !== order.contact_id) {
        throw new Refusal(409, 'The order belongs to somebody else.', 'wrong_contact');
      }
      const { product_id, variant_id, qty, unit_price } = offer;
      const line = { product_id, variant_id, qty, ...(unit_price !== null && { unit_price }) };
      addItems(company, order, [line], user);
      const acceptance = {
        id: company.next('upsell-acceptance'),
        order_id,
        incremental_revenue: decimalText(qty * (order.items.at(-1)?.unit_price ?? 0)),
      };
      company.get(acceptances).set(accept_uid, acceptance);
      return acceptance;
    },
  ),

  crm.post(
    '/api/v1/upsell/post-order-wa/',
    { permission: 'feature.upsell_session', body: { offer_id: oneId, order_id: oneId } },
    ({ company, body: { offer_id, order_id } }) => {
      liveOffer(company, offer_id, 'post_order_wa');
      const order = company.get(orders).get(order_id);
      const sent = company.get(messages);
      const name = `${offer_id}:${order.id}`;
      const message = sent.get(name) ?? {
        campaign_send_id: company.next('campaign-send'),
        message_cost: decimalText(WHATSAPP_COST),
      };
      sent.set(name, message);
      return message;
    },
  ),

  crm.get(
    '/api/v1/upsell/tracking/',
    { query: { from: day.optional(), to: day.optional() } },
    ({ company, query: { from, to } }) => {
      const first = from ? boundaryTime(from, 'first') : Number.NEGATIVE_INFINITY;
      const last = to ? boundaryTime(to, 'last') : Number.POSITIVE_INFINITY;
      const placed = company
        .get(orders)
        .all.filter(({ placed_at, recycled }) => !recycled && placed_at >= first && placed_at <= last);
      const rows = company.get(offers).map((offer) => offerResult(offer, placed));
      const sum = (name: 'impressions' | 'accepts' | 'revenue') =>
        rows.reduce((total, row) => total + row[name], 0);
      return {
        rows: rows.map(figures),
        totals: figures({
          impressions: sum('impressions'),
          accepts: sum('accepts'),
          revenue: sum('revenue'),
        }),
      };
    },
  ),
];
