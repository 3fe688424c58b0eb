import type { Day } from '../../common/values/days';
import { type Store, table } from '../core/store';
import { accountFor, accounts } from './accounts';
import type { Posting } from './journal';
import { type Money, shareInPaisa } from './money';

export interface TaxCode {
  id: number;
  code: string;
  name: string;
  tax_type: 'vat' | 'gst' | 'sales' | 'excise' | 'withholding';
  /** In millionths, 150000 is 15 %. */
  rate: number;
  price_includes_tax: boolean;
  classification: 'standard' | 'zero_rated' | 'exempt' | 'out_of_scope';
  valid_from: Day | null;
  valid_to: Day | null;
  output_account_id: number | null;
  input_account_id: number | null;
}

export const taxCodes = table((books): TaxCode[] => {
  if (books.get(accounts).size === 0) return [];
  const [output, input, withheld] = (['output_tax', 'input_tax', 'withheld_tax'] as const).map(
    (purpose) => accountFor(books, purpose).id,
  );
  const rows: [string, string, number, Partial<TaxCode>?][] = [
    ['VAT15', 'Standard VAT', 150_000],
    ['VAT5', 'Reduced VAT', 50_000],
    ['VAT0', 'Export', 0, { classification: 'zero_rated' }],
    ['EXEMPT', 'Raw honey and other farm goods', 0, { classification: 'exempt' }],
    [
      'VDS7',
      'VAT deducted from suppliers',
      75_000,
      { tax_type: 'withholding', output_account_id: withheld ?? null },
    ],
    [
      'TDS3',
      'Income tax deducted from suppliers',
      30_000,
      { tax_type: 'withholding', output_account_id: withheld ?? null },
    ],
  ];
  return rows.map(([code, name, rate, more]) => ({
    id: books.next('tax-code'),
    code,
    name,
    rate,
    tax_type: 'vat',
    price_includes_tax: false,
    classification: 'standard',
    valid_from: null,
    valid_to: null,
    output_account_id: output ?? null,
    input_account_id: input ?? null,
    ...more,
  }));
});

export const rateText = (rate: number): string => String(rate / 1_000_000);

/** Splits an amount into net and tax, depending on whether the price includes tax. */
export function taxOf(books: Store, taxCodeId: number | null, amount: Money): { net: Money; tax: Money } {
  const code = books.get(taxCodes).find(({ id }) => id === taxCodeId);
  if (!code) return { net: amount, tax: 0 };
  if (!code.price_includes_tax) return { net: amount, tax: shareInPaisa(amount, code.rate, 1_000_000) };
  const tax = shareInPaisa(amount, code.rate, 1_000_000 + code.rate);
  return { net: amount - tax, tax };
}

/** Postings for the tax of document lines. */
export function taxPostings(
  books: Store,
  lines: readonly { tax_code_id: number | null; tax: Money }[],
  side: 'output' | 'input',
  sign: number,
): Posting[] {
  const defaultAccount = accountFor(books, `${side}_tax`).id;
  const collected = new Map<number, Money>();
  for (const { tax_code_id, tax } of lines) {
    const code = books.get(taxCodes).find(({ id }) => id === tax_code_id);
    const account = code?.[`${side}_account_id`] ?? defaultAccount;
    collected.set(account, (collected.get(account) ?? 0) + sign * tax);
  }
  return [...collected].flatMap(([account_id, amount]) => (amount === 0 ? [] : { account_id, amount }));
}
