import type { NewDocumentLine } from '../api/documentLines';
import { normalizeAmount } from './amounts';

/** The initial line of a quote, an invoice or a bill, and its memo. */
export const NEW_LINE = {
  description: '',
  qty: '1',
  unit_price: '',
  tax_code_id: null as number | null,
  memo: '',
};

export const lineOf = ({ description, qty, unit_price, tax_code_id }: typeof NEW_LINE): NewDocumentLine => ({
  description,
  qty: qty || '1',
  unit_price: normalizeAmount(unit_price),
  tax_code_id,
});
