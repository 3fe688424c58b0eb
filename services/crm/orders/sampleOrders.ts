import { daysAgo, startOfDay } from '../../core/days';
import { hasSamples, type Store } from '../../core/store';
import { pick, seededRandom, weightedPicker } from '../random';
import { CONTACT_COUNTS, type Contact, contacts, HISTORY_DAYS, NAMED_CONTACT_COUNT } from '../sales/contacts';
import { products, unitCost } from '../stock/products';
import { columnForStatus } from './columns';
import type { EmployeeNote, Line, Order, Receiver } from './orders';

const COUNTS: Record<number, { all: number; today: number }> = {
  1: { all: 21_000, today: 90 },
  2: { all: 540, today: 4 },
};

const HOUR = 3_600_000;

/** Weighted statuses of today's orders. "draft_1" is an order in that column, which has no status of its own. */
const TODAY = weightedPicker([
  ['preorder', 44],
  ['pending', 6],
  ['incomplete', 18],
  ['waiting_payment', 3],
  ['hold', 4],
  ['no_response', 3],
  ['cancelled', 5],
  ['confirmed', 10],
  ['rti', 2],
  ['rts', 3],
  ['shipped', 3],
  ['delivered', 2],
]);
const RECENT = weightedPicker([
  ['preorder', 26],
  ['pending', 3],
  ['incomplete', 15],
  ['waiting_payment', 3],
  ['fraud_hold', 1],
  ['draft_1', 1],
  ['hold', 4],
  ['no_response', 4],
  ['cancelled', 11],
  ['confirmed', 11],
  ['rti', 3],
  ['rts', 6],
  ['shipped', 24],
  ['delivered', 10],
]);
const THIS_MONTH = weightedPicker([
  ['preorder', 2],
  ['incomplete', 10],
  ['fraud_hold', 0.6],
  ['hold', 1.5],
  ['no_response', 2],
  ['cancelled', 13],
  ['pending_cancel', 0.8],
  ['shipped', 9],
  ['delivered', 52],
  ['partial', 1],
  ['pending_return', 4],
  ['shift_again', 1.4],
  ['returned', 4],
  ['rto', 0.5],
]);
const EARLIER = weightedPicker([
  ['incomplete', 8],
  ['cancelled', 13],
  ['delivered', 66],
  ['partial', 1.4],
  ['exchange', 0.4],
  ['returned', 8],
  ['rto', 0.7],
  ['partial_return', 1.5],
  ['lost', 0.5],
]);

const SOURCE = weightedPicker([
  ['CALL', 22],
  ['WOOCOMMERCE', 18],
  ['MESSENGER', 16],
  ['WEB', 13],
  ['WHATSAPP', 11],
  ['TELLYSALES', 5],
  ['DIRECT', 4],
  ['TIKTOK', 4],
  ['UPSELLING', 3],
  ['OFFLINE', 2],
  ['manual', 2],
  ['', 0.5],
]);

const SUBBUCKET = weightedPicker([
  ['IC_website_incomplete', 34],
  ['IC_pending', 18],
  ['IC_incoming_call', 12],
  ['IC_messenger', 12],
  ['IC_whatsapp', 8],
  ['IC_no_response', 8],
  ['IC_on_hold', 3],
  ['IC_cancel', 5],
]);

/** Order statuses of the known contacts, by index. They have no other orders. */
const KNOWN_ORDERS: Record<number, string> = {
  0: 'delivered delivered shipped preorder',
  1: 'delivered returned cancelled confirmed',
  3: 'delivered delivered delivered delivered delivered delivered delivered delivered delivered cancelled',
  4: 'delivered delivered delivered returned cancelled returned delivered',
  5: 'returned delivered cancelled returned returned cancelled returned',
};

const AGENTS = [3, 11, 12, 13, 14, 15, 16];
const NOTES = [
  'No response',
  'Number busy',
  'কাল বিকেলে কল দিতে বলেছেন',
  'Customer will call back',
  'ঠিকানা নিশ্চিত করা হয়েছে',
];
const SHIPPING_NOTES = ['Call before delivery', 'বিকেল ৫টার পরে দিন', 'Fragile: glass jars', 'অফিসে পৌঁছে দিন'];
const TAGS = [
  ['urgent'],
  ['gift'],
  ['repeat', 'vip_care'],
  ['address_checked'],
  ['urgent', 'gift', 'fragile', 'evening'],
];
/** A product without stock in the first company. */
const GIFT_WRAPPING = 20;
const CHARGES = [60, 80, 120, 130];
const NO_TAGS: readonly string[] = [];
const NO_NOTES: readonly EmployeeNote[] = [];

/** Creates some 20,000 orders. Has to be fast, because every page and every browser test waits for it. */
export function seedOrders(company: Store): Order[] {
  const counts = COUNTS[company.tenantId];
  if (!counts) return [];
  const random = seededRandom(company.tenantId * 104_729);
  // Without customers who have been added before the first request for orders.
  const people = company.get(contacts).all.slice(0, CONTACT_COUNTS[company.tenantId]);
  const receivers: Receiver[] = [];
  const goods = goodsOf(company);
  const wrapping = goods.find(({ id }) => id === GIFT_WRAPPING);
  const homes = new Map<string, ReturnType<typeof columnForStatus>>();
  const scripted = hasSamples(company) ? scriptedOrders(counts.all) : new Map();

  const now = Date.now();
  const today = startOfDay(now);
  const first = daysAgo(HISTORY_DAYS);
  const earlier = counts.all - counts.today;
  const orders: Order[] = [];
  let lines = 0;
  const nextLine = () => ++lines;

  /** Spreads the orders evenly over the history, and today's up to now. */
  const timeOf = (index: number) =>
    index < earlier
      ? openingHours(first + ((index + random() * 0.9) / earlier) * (today - first))
      : today + ((index - earlier + random() * 0.9) / counts.today) * (now - today);

  /** Some customers order again soon after. */
  const lastOrder = (index: number, chance: number): Order | undefined => {
    const before = chance < 0.05 ? orders[index - 1 - Math.floor(random() * 40)] : undefined;
    return before && before.contact_id > NAMED_CONTACT_COUNT ? before : undefined;
  };

  /** Half of the others have bought here before, the rest are new. */
  const buyer = (index: number, chance: number): number => {
    const known = Math.ceil(((index + 1) / counts.all) * people.length) - NAMED_CONTACT_COUNT;
    const share = chance < 0.5 ? random() : 1;
    return Math.min(people.length - 1, NAMED_CONTACT_COUNT + Math.floor(share * Math.max(0, known)));
  };

  for (let index = 0; index < counts.all; index++) {
    const id = index + 1;
    const placed = timeOf(index);
    const script = scripted.get(index);

    const chance = random();
    const repeats = lastOrder(index, chance);
    const place = script?.contact ?? (repeats ? repeats.contact_id - 1 : buyer(index, chance));
    const contact = people[place] ?? (people[0] as Contact);
    receivers[contact.id] ??= receiverOf(contact);

    const age = (today - placed) / (24 * HOUR);
    const drawn: string = script?.status ?? statusPickerFor(age)(random());
    const status = drawn === 'draft_1' ? 'preorder' : drawn;
    if (!homes.has(status)) homes.set(status, columnForStatus(company, status));
    const home = homes.get(status);
    const workflow = home?.workflow_code ?? 'raw';
    const incomplete = status === 'incomplete';

    const items = drawItems(goods, random, nextLine);
    const mark = random();
    const source = SOURCE(random());
    const agent = pick(AGENTS, random());
    const waiting = workflow === 'raw' && status !== 'cancelled';
    const tags = mark > 0.94 ? pick(TAGS, random()) : NO_TAGS;
    if (status === 'partial_return' && items[0]) items[0].returned_qty = 1;
    for (const line of items) if (line.cross_sell_qty > 0) line.added_by = agent;
    if (wrapping && tags.includes('gift')) items.push(lineFor(wrapping, nextLine(), 1, false));
    const byStaff = source !== 'WEB' && source !== 'WOOCOMMERCE' && source !== 'DIRECT';
    const settled =
      age <= 0 ? placed + random() * (now - placed) : Math.min(now, placed + random() * 90 * HOUR);

    orders.push({
      id,
      contact_id: contact.id,
      idempotency_key: keyOf(id, source, incomplete),
      source,
      status_code: status,
      workflow_code: workflow,
      workflow_column_key: drawn === 'draft_1' ? drawn : (home?.column_key ?? 'processing'),
      incomplete_subbucket: incomplete ? SUBBUCKET(random()) : null,
      began_incomplete: incomplete || mark < 0.1,
      shift_again_source_status: status === 'shift_again' ? 'pending_return' : '',
      redelivery_of_order_id: repeats && mark < 0.2 ? repeats.id : null,
      recycled: waiting && age > 4 && mark > 0.97,
      placed_at: Math.round(placed),
      status_updated_at: Math.round(settled),
      created_by: byStaff ? agent : null,
      assigned_user: waiting && mark < 0.45 ? null : agent,
      approved_by: workflow === 'approved' ? agent : null,
      status_by: byStaff || !waiting ? agent : null,
      receiver: receivers[contact.id] as Receiver,
      order_note: mark > 0.8 ? pick(SHIPPING_NOTES, random()) : null,
      items,
      discount: discountOf(id, status, items, mark),
      delivery_charge: pick(CHARGES, random()),
      advance_paid: mark > 0.5 && mark < 0.515 ? 200 : 0,
      tags,
      notes: mark > 0.6 && mark < 0.72 ? notesOf(id, agent, placed, mark) : NO_NOTES,
    });
  }
  return orders;
}

const receiverOf = ({ full_name, primary_phone, address, place }: Contact): Receiver => ({
  name: full_name,
  phone: primary_phone ?? '',
  address,
  place,
});

const statusPickerFor = (days: number) =>
  days <= 0 ? TODAY : days < 4 ? RECENT : days < 25 ? THIS_MONTH : EARLIER;

/** Idempotency key from the shop that the order came from. */
function keyOf(id: number, source: string, incomplete: boolean): string {
  if (source === 'WOOCOMMERCE') return `woo:shop:${40_000 + id}`;
  return source === 'WEB' && incomplete ? `wc-lead:7:${id}` : '';
}

/** Most orders on fraud hold are there because of a very high discount. */
function discountOf(id: number, status: string, [first]: readonly Line[], mark: number): number {
  if (status === 'fraud_hold' && id % 3) return Math.round((first?.unit_price ?? 0) * 0.4);
  return mark > 0.9 ? 50 : 0;
}

interface Good {
  id: number;
  variant: number | null;
  price: number;
  cost: number;
}

const goodsOf = (company: Store): Good[] =>
  company
    .get(products)
    .filter(({ status }) => status === 'published')
    .flatMap((product) =>
      (product.variants.length ? product.variants : [null]).map((variant) => ({
        id: product.id,
        variant: variant?.id ?? null,
        price: Number(variant?.sell_price ?? product.sell_price),
        cost: unitCost(product, variant),
      })),
    );

/** Mostly a single line. The first products sell best. */
function drawItems(goods: readonly Good[], random: () => number, nextLine: () => number): Line[] {
  const chance = random();
  const count = chance < 0.68 ? 1 : chance < 0.92 ? 2 : 3;
  const items: Line[] = [];
  for (let line = 0; line < count; line++) {
    const chosen = random();
    const good = goods[Math.floor(chosen * chosen * goods.length)];
    if (!good) continue;
    const qty = chosen > 0.9 ? 3 : chosen > 0.75 ? 2 : 1;
    items.push(lineFor(good, nextLine(), qty, line > 0 && chosen < 0.3));
  }
  return items;
}

const lineFor = (good: Good, id: number, qty: number, crossSell: boolean): Line => ({
  id,
  product_id: good.id,
  variant_id: good.variant,
  qty,
  returned_qty: 0,
  unit_price: good.price,
  unit_cost: good.cost,
  cross_sell_qty: crossSell ? 1 : 0,
  added_by: null,
  is_price_override: false,
  is_fraud_review: false,
});

/** Maps the time of day to between 9:00 and midnight, because nobody orders at night. */
function openingHours(time: number): number {
  const day = startOfDay(time);
  return day + 9 * HOUR + ((time - day) * 15) / 24;
}

function notesOf(orderId: number, agent: number, placed: number, mark: number): EmployeeNote[] {
  const count = mark > 0.71 ? 5 : mark > 0.68 ? 2 : 1;
  return Array.from({ length: count }, (_, index) => ({
    id: orderId * 10 + index,
    note: NOTES[(orderId + index) % NOTES.length] as string,
    created_at: Math.min(Date.now(), placed + (index + 1) * 600_000),
    created_by_user_id: agent,
  }));
}

/** Spreads the known contacts' orders over the last weeks, with the latest of each a few days old at most. */
function scriptedOrders(count: number) {
  const slots = new Map<number, { contact: number; status: string }>();
  for (const [contact, statuses] of Object.entries(KNOWN_ORDERS)) {
    const list = statuses.split(' ');
    list.forEach((status, index) => {
      slots.set(count - 100 - Number(contact) - (list.length - 1 - index) * 611, {
        contact: Number(contact),
        status,
      });
    });
  }
  return slots;
}
