import { apiGet, apiPost } from '../frame/client';

/** The platform's own invoices and their payment, also by a link without a login. */

export interface BillingInvoice {
  id: number;
  invoice_no: string;
  created_at: string;
  due_date: string;
  status: 'unpaid' | 'paid' | 'cancelled';
  total: string;
  currency: string;
  note: string;
  /** The shop order that is billed. */
  order_no: string;
  order_status: string;
  /** Path of the public payment page. */
  pay_link: string;
  items: { description: string; qty: number; unit_price: string; line_total: string }[];
  /** Only sent to the public payment page. */
  account_name?: string;
  account_email?: string;
}

export interface PaymentGateway {
  slug: string;
  name: string;
}

interface StartedPayment {
  /** The gateway's payment page. */
  redirect_url?: string;
  instructions?: string;
  /** For gateways without a payment page: passed to `verify`. */
  gateway_token?: string;
}

/** The calls to pay one invoice, either as its owner or by the public link. */
export interface PaymentCalls {
  load(): Promise<BillingInvoice>;
  gateways(): Promise<PaymentGateway[]>;
  pay(gateway: string): Promise<StartedPayment>;
  /** The service checks the payment with the gateway and doesn't rely on `params` alone. */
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
