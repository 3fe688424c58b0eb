import type { Day } from '../../common/values/days';
import { type Store, table } from '../core/store';
import { type Money, shareInPaisa } from './money';
import { partyOf } from './parties';
import { type TaxCode, taxCodes } from './taxCodes';

/** A certificate for a vendor about withheld tax. */
export interface WithholdingCertificate {
  id: number;
  cert_type: 'vds' | 'tds';
  cert_no: string;
  cert_date: Day;
  party_id: number;
  tax_code_id: number | null;
  base_amount: Money;
  tax_amount: Money;
  source_type: string;
  source_id: number;
}

export const withholdingCertificates = table((): WithholdingCertificate[] => []);

/** Withholding tax code of a vendor: their own, or else `defaultCode`. */
export const withholdingCode = (
  books: Store,
  partyId: number,
  defaultCode?: unknown,
): TaxCode | undefined => {
  const wanted = partyOf(books, partyId).wht_tax_code ?? defaultCode;
  return books.get(taxCodes).find(({ code, tax_type }) => code === wanted && tax_type === 'withholding');
};

export const withheldFrom = (amount: Money, code: TaxCode | undefined): Money =>
  code && amount > 0 ? shareInPaisa(amount, code.rate, 1_000_000) : 0;

interface Withheld {
  party_id: number;
  /** The paid amount of the bill. `tax` was withheld from it. */
  amount: Money;
  tax: Money;
  bill_id: number;
  day: Day;
}

/** Issues the certificate for tax that was withheld from a payment. */
export function certifyWithholding(
  books: Store,
  code: TaxCode,
  { party_id, amount, tax, bill_id, day }: Withheld,
): number {
  const id = books.next('withholding-certificate');
  books.get(withholdingCertificates).push({
    id,
    cert_type: code.code.startsWith('VDS') ? 'vds' : 'tds',
    cert_no: `${code.code}-${String(id).padStart(4, '0')}`,
    cert_date: day,
    party_id,
    tax_code_id: code.id,
    base_amount: amount,
    tax_amount: tax,
    source_type: 'vendor_bill',
    source_id: bill_id,
  });
  return id;
}
