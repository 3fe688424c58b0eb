import { table } from '../core/store';
import { addDays, type Day, today } from './days';
import { type DocumentLine, priced } from './documents';
import { taka } from './money';
import { parties } from './parties';

/** Prices offered to a customer; one that was accepted becomes an invoice. */
export interface Quote {
  id: number;
  doc_no: string;
  party_id: number;
  quote_date: Day;
  memo: string;
  status: 'issued' | 'converted';
  lines: DocumentLine[];
  converted_invoice_id: number | null;
}

export const quotes = table((books): Quote[] => {
  const customers = [...books.get(parties).values()]
    .filter(({ roles }) => roles.includes('customer'))
    .slice(0, 3);
  return customers.map(({ id: party_id }, index) => {
    const id = books.next('quote');
    const line = {
      description: 'Gift boxes with honey',
      qty: (index + 2) * 20_000,
      unit_price: taka(560),
      tax_code_id: null,
    };
    return {
      id,
      doc_no: `QT-${String(id).padStart(4, '0')}`,
      party_id,
      quote_date: addDays(today(), -4 * (index + 1)),
      memo: '',
      status: 'issued',
      lines: priced(books, [line]),
      converted_invoice_id: null,
    };
  });
});
