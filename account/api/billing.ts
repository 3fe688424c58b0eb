import { apiGet, apiPost } from '../frame/client';

/** Invoices for what the platform sells, and paying them, also by link and without a login. */

export interface BillingInvoice {
  id: number;
  invoice_no: string;
  created_at: string;
  due_date: string;
  status: 'unpaid' | 'paid' | 'cancelled';
  total: string;
  currency: string;
  note: string;
  /** Of the shop order that it bills. */
  order_no: string;
  order_status: string;
  /** Path of the page on which anybody can pay it. */
  pay_link: string;
  items: { description: string; qty: number; unit_price: string; line_total: string }[];
  /** Only on the page behind the pay link. */
  account_name?: string;
  account_email?: string;
}

export interface PaymentGateway {
  slug: string;
  name: string;
}

interface StartedPayment {
  /** The gateway's own page. */
  redirect_url?: string;
  instructions?: string;
  /** For a gateway that is done without a page of its own. */
  gateway_token?: string;
}

/** How one invoice is paid: by its owner, or by whoever has the link. */
export interface PaymentCalls {
  load(): Promise<BillingInvoice>;
  gateways(): Promise<PaymentGateway[]>;
  pay(gateway: string): Promise<StartedPayment>;
  /** The service asks the gateway; whoever calls decides nothing. */
  verify(gateway: string, params: Readonly<Record<string, string>>): Promise<BillingInvoice>;
}

type Gateways = { gateways: PaymentGateway[] };
type Verified = { invoice: BillingInvoice };

export const listInvoices = async () =>
  (await apiGet<{ invoices: BillingInvoice[] }>('/billing/invoices')).invoices;

function callsAt(path: string, gatewaysPath: string): PaymentCalls {
  return {
    load: () => apiGet<BillingInvoice>(path),
    gateways: async () => (await apiGet<Gateways>(gatewaysPath)).gateways,
    pay: (gateway) => apiPost<StartedPayment>(`${path}/pay`, { gateway }),
    verify: async (gateway, params) =>
      (await apiPost<Verified>(`${path}/verify`, { ...params, gateway })).invoice,
  };
}

export const ownInvoice = (id: string) =>
  callsAt(`/billing/invoices/${encodeURIComponent(id)}`, '/billing/gateways');
export const invoiceByLink = (token: string) =>
  callsAt(`/billing/pay/${encodeURIComponent(token)}`, '/billing/public-gateways');
