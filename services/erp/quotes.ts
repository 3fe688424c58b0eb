import type { Day } from '../../common/values/days';
import { table } from '../core/store';
import type { DocumentLine } from './documents';

/** A quote to a customer. If accepted, it becomes an invoice. */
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

export const quotes = table((): Quote[] => []);
