import type { Invoice } from '../../../api/sales/invoices';

type Acted = Pick<Invoice, 'doc_type' | 'status' | 'amount_paid'>;

export type InvoiceAction = 'post' | 'void' | 'issue' | 'convert' | 'send' | 'payment-link' | 'e-invoice';

/** What can be done with a document as it stands, in the order of its buttons. */
export function invoiceActions({ doc_type, status, amount_paid }: Acted): InvoiceAction[] {
  if (doc_type === 'pro_forma') {
    if (status === 'draft') return ['void', 'issue', 'convert'];
    return status === 'issued' ? ['void', 'convert', 'send'] : [];
  }
  if (status === 'draft') return ['post', 'void'];
  if (status !== 'posted') return [];
  return [
    // What has been paid for stays until its receipt is void.
    ...(Number(amount_paid) === 0 ? (['void'] as const) : []),
    'send',
    ...(doc_type === 'standard' ? (['payment-link', 'e-invoice'] as const) : []),
  ];
}

const MAIN: readonly InvoiceAction[] = ['post', 'issue', 'send', 'convert'];

/** What most people have come for: the one filled button. */
export const mainAction = (offered: readonly InvoiceAction[]): InvoiceAction | undefined =>
  MAIN.find((action) => offered.includes(action));
