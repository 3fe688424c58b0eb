import { z } from 'zod';
import { addDays, dayOf } from '../../../common/values/days';
import { minutesAgo } from '../../core/days';
import { notFound, Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { accounts } from '../../people';
import { account } from '../../services';
import { requireStaff } from './functionController';

/** Invoices of the platform to its own customers, and the three ways to pay them. */

interface InvoiceItem {
  description: string;
  qty: number;
  unit_price: string;
  line_total: string;
}

interface Invoice {
  id: number;
  accountId: number;
  token: string;
  created_at: string;
  status: 'unpaid' | 'paid' | 'cancelled';
  items: InvoiceItem[];
  order_no: string;
  /** Gateway of each started payment, by the secret that has to be returned to confirm it. */
  attempts: Map<string, string>;
  /** How often the order was delivered: paying must never deliver it twice. */
  deliveries: number;
}

const invoices = table((): Invoice[] => [
  invoice(1, 1, 'paid', 40, [
    { description: 'Label printer', qty: 1, unit_price: '11500.00', line_total: '11500.00' },
  ]),
  invoice(2, 1, 'unpaid', 3, [
    { description: 'Brimvale CRM, one month', qty: 1, unit_price: '1500.00', line_total: '1500.00' },
  ]),
]);

function invoice(
  id: number,
  accountId: number,
  status: Invoice['status'],
  daysAgo: number,
  items: InvoiceItem[],
  order_no = '',
): Invoice {
  return {
    id,
    accountId,
    status,
    items,
    order_no,
    token: crypto.randomUUID(),
    created_at: minutesAgo(daysAgo * 24 * 60),
    attempts: new Map(),
    deliveries: status === 'paid' ? 1 : 0,
  };
}

export function billOrder(store: Store, accountId: number, items: InvoiceItem[]): Invoice {
  const all = store.get(invoices);
  const id = (all.at(-1)?.id ?? 0) + 1;
  const billed = invoice(id, accountId, 'unpaid', 0, items, `SO-${1000 + id}`);
  all.push(billed);
  return billed;
}

function invoiceJson({ id, token, created_at, status, items, order_no, deliveries }: Invoice) {
  return {
    id,
    invoice_no: `BV-${String(id).padStart(5, '0')}`,
    created_at,
    due_date: addDays(dayOf(created_at), 14),
    status,
    total: items.reduce((sum, { line_total }) => sum + Number(line_total), 0).toFixed(2),
    currency: 'BDT',
    note: '',
    order_no,
    order_status: !order_no ? '' : deliveries > 0 ? 'delivered' : 'awaiting_delivery',
    pay_link: `/account/pay/${token}`,
    items,
  };
}

const GATEWAYS = [
  { slug: 'card', name: 'Card' },
  { slug: 'wallet', name: 'Mobile wallet' },
  { slug: 'bank_transfer', name: 'Bank transfer' },
];

function start(bill: Invoice, gateway: string, returnPath: string, request: Request) {
  if (bill.status !== 'unpaid') throw new Refusal(409, 'This invoice is not open any more.');
  if (gateway === 'bank_transfer') {
    return { instructions: 'Padma Bank, account 0123 456 789\nReference: the number of this invoice' };
  }
  const secret = crypto.randomUUID();
  bill.attempts.set(secret, gateway);
  if (gateway === 'wallet') return { gateway_token: secret };
  const back = encodeURIComponent(`${returnPath}?gateway=card&payment_id=${secret}&result=ok`);
  return { redirect_url: `${new URL(request.url).origin}/api/billing/card-page?back=${back}` };
}

/** Accepts only the secret that the gateway was given. Idempotent: a second call changes nothing. */
function verify(bill: Invoice, { gateway, ...params }: Record<string, string>) {
  const secret = params.payment_id ?? params.gateway_token ?? '';
  if (bill.attempts.get(secret) !== gateway) throw new Refusal(400, 'The payment could not be confirmed.');
  markPaid(bill);
  return { invoice: invoiceJson(bill) };
}

function markPaid(bill: Invoice) {
  if (bill.status !== 'unpaid') return;
  bill.status = 'paid';
  bill.deliveries += 1;
}

function ownInvoice(store: Store, accountId: number, id: number): Invoice {
  const found = store.get(invoices).find((one) => one.id === id && one.accountId === accountId);
  if (!found) throw notFound('Invoice');
  return found;
}

function linked(store: Store, token = ''): Invoice {
  const found = store.get(invoices).find((one) => one.token === token);
  if (!found) throw notFound('Invoice');
  return found;
}

const gateway = { gateway: z.enum(['card', 'wallet', 'bank_transfer']) };
const answer = z.record(z.string(), z.string());

export default [
  account.get('/billing/invoices', {}, ({ store, account: { id } }) => ({
    invoices: store
      .get(invoices)
      .filter(({ accountId }) => accountId === id)
      .map(invoiceJson)
      .reverse(),
  })),
  account.get('/billing/invoices/:id', {}, ({ store, account: person, id }) =>
    invoiceJson(ownInvoice(store, person.id, id)),
  ),
  account.get('/billing/gateways', {}, () => ({ gateways: GATEWAYS })),
  account.post(
    '/billing/invoices/:id/pay',
    { body: gateway },
    ({ store, account: person, id, body, request }) =>
      start(ownInvoice(store, person.id, id), body.gateway, `/account/invoices/${id}`, request),
  ),
  account.post('/billing/invoices/:id/verify', { body: answer }, ({ store, account: person, id, body }) =>
    verify(ownInvoice(store, person.id, id), body),
  ),
  /** Staff confirm that a bank transfer has arrived. */
  account.post('/billing/invoices/:id/confirm-transfer', {}, ({ store, account: person, id }) => {
    requireStaff(person);
    const bill = store.get(invoices).find((one) => one.id === id);
    if (!bill) throw notFound('Invoice');
    markPaid(bill);
    return invoiceJson(bill);
  }),

  account.open.get('/billing/public-gateways', {}, () => ({ gateways: GATEWAYS })),
  account.open.get('/billing/pay/:token', {}, ({ store, params }) => {
    const bill = linked(store, params.token);
    const payer = store.get(accounts).find(({ id }) => id === bill.accountId);
    return { ...invoiceJson(bill), account_name: payer?.full_name ?? '', account_email: payer?.email ?? '' };
  }),
  account.open.post('/billing/pay/:token/pay', { body: gateway }, ({ store, params, body, request }) =>
    start(linked(store, params.token), body.gateway, `/account/pay/${params.token}`, request),
  ),
  account.open.post('/billing/pay/:token/verify', { body: answer }, ({ store, params, body }) =>
    verify(linked(store, params.token), body),
  ),

  /** Stands in for the payment page of the card's bank. */
  account.open.get(
    '/billing/card-page',
    { query: { back: z.string().startsWith('/account/') } },
    ({ query }) => {
      const back = query.back.replaceAll('&', '&amp;').replaceAll('"', '&quot;');
      return new Response(
        `<!doctype html><title>Card payment</title><h1>Card payment</h1><a href="${back}">Pay</a>`,
        { headers: { 'Content-Type': 'text/html;charset=utf-8' } },
      );
    },
  ),
];
