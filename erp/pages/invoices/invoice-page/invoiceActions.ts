import type { Invoice } from '../../../api/sales/invoices';

type Acted = Pick<Invoice, 'doc_type' | 'status' | 'amount_paid'>;

export type InvoiceAction = 'post' | 'void' | 'issue' | 'convert' | 'send' | 'payment-link' | 'e-invoice';

/** The actions that the document's status allows, in the order of their buttons. */
export function invoiceActions({ doc_type, status, amount_paid }: Acted): InvoiceAction[] {
  if (doc_type === 'pro_forma') {
    if (status === 'draft') return ['void', 'issue', 'convert'];
    return status === 'issued' ? ['void', 'convert', 'send'] : [];
  }
  if (status === 'draft') return ['post', 'void'];
  if (status !== 'posted') return [];
  return [
    // Invoices with payments can't be voided before their receipts.
    ...(Number(amount_paid) === 0 ? (['void'] as const) : []),
    'send',
    ...(doc_type === 'standard' ? (['payment-link', 'e-invoice'] as const) : []),
  ];
}

const MAIN: readonly InvoiceAction[] = ['post', 'issue', 'send', 'convert'];

/** The most common action, which gets the only filled button. */
export const mainAction = (offered: readonly InvoiceAction[]): InvoiceAction | undefined =>
  MAIN.find((action) => offered.includes(action));
