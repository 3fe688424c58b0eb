import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { containsValues } from '../../../common/values/containsValues';
import { companyQueryString, isAlmostEqual, withCompanyId } from '../company';
import type { NewDocumentLine } from '../documentLines';
import { get, post } from '../request';
import { touchedByInvoice } from './invoices';

export interface Quote {
  id: number;
  doc_no: string;
  party_id: number;
  quote_date: string;
  status: string;
  grand_total: string;
  converted_invoice_id: number | null;
}

export const listQuotes = () => get<Quote[]>(`/invoices/quotes${companyQueryString()}`);

export const quoteQueries = {
  list: () => queryOptions({ queryKey: ['quotes'], queryFn: listQuotes }),
};

export const quoteChanges = {
  createQuote: defineChange({
    send: (quote: {
      party_id: number;
      quote_date: string;
      memo: string;
      lines: NewDocumentLine[];
    }): Promise<unknown> => post('/invoices/quotes', withCompanyId({ ...quote, issue: true })),
    invalidates: () => [['quotes']],
    // The list contains no lines, only their total with taxes.
    retry: newIn(listQuotes, (quote, { lines, ...sent }) => {
      const net = lines.reduce((sum, { qty = '1', unit_price }) => sum + Number(qty) * Number(unit_price), 0);
      const isTaxed = lines.some(({ tax_code_id }) => tax_code_id !== null);
      const isTotal = isAlmostEqual(quote.grand_total, net) || (isTaxed && Number(quote.grand_total) > net);
      return isTotal && containsValues(quote, sent);
    }),
  }),
  /** Makes the invoice and posts it. */
  convertQuote: defineChange({
    send: (id: number) =>
      post<{ id: number }>(
        `/invoices/quotes/${id}/convert${companyQueryString()}`,
        withCompanyId({ post: true }),
      ),
    invalidates: touchedByInvoice,
    async retry(id) {
      const invoice = (await listQuotes()).find((quote) => quote.id === id)?.converted_invoice_id;
      return invoice ? { id: invoice } : undefined;
    },
  }),
};
