import type { Day } from '../../common/values/days';
import { type Store, table } from '../core/store';
import { type Money, shareInPaisa } from './money';
import { partyOf } from './parties';
import { type TaxCode, taxCodes } from './taxCodes';

/** Papers for suppliers that tell how much tax was kept back from their money. */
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

/** The tax that is kept back from a vendor: by their own code, else by the one that is usual. */
export const withholdingCode = (books: Store, partyId: number, usual?: unknown): TaxCode | undefined => {
  const wanted = partyOf(books, partyId).wht_tax_code ?? usual;
  return books.get(taxCodes).find(({ code, tax_type }) => code === wanted && tax_type === 'withholding');
};

export const withheldFrom = (amount: Money, code: TaxCode | undefined): Money =>
  code && amount > 0 ? shareInPaisa(amount, code.rate, 1_000_000) : 0;

interface Withheld {
  party_id: number;
  /** What was paid of the bill, and the tax that was kept back from it. */
  amount: Money;
  tax: Money;
  bill_id: number;
  day: Day;
}

/** The paper that tells a vendor what was kept back when a bill was paid. */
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
