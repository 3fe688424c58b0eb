import type { Day } from '../../common/values/days';
import { isDayWithin } from '../core/days';
import { toDelimitedText } from '../core/downloads';
import { notFound } from '../core/refusal';
import { type Store, table } from '../core/store';
import { accountFor, accounts } from './accounts';
import { bills } from './bills';
import { companyOf } from './companies';
import type { DocumentLine } from './documents';
import { invoices } from './invoices';
import { docNo, journal, journalEntryOf, linesWithin } from './journal';
import { type Money, moneyText, quantityText, sum } from './money';
import { parties } from './parties';
import { taxCodes } from './taxCodes';
import { taxDocuments } from './taxDocuments';

/** The monthly VAT worksheet: output tax, input tax, and the registers of sales and purchases. */

interface Source {
  type: 'invoice' | 'vendor_bill' | 'tax_document';
  id: number;
  side: 'sale' | 'purchase';
  /** -1 for credit notes. */
  sign: 1 | -1;
  date: Day;
  party_id: number;
  lines: (DocumentLine & { hs_code?: string | null; unit?: string })[];
  journal_entry_id: number | null;
  challan: string | null;
}

function sourcesOf(books: Store, from: Day, to: Day): Source[] {
  const sales = books.get(invoices).map(
    (one): Source => ({
      ...one,
      type: 'invoice',
      side: 'sale',
      sign: one.doc_type === 'credit_note' ? -1 : 1,
      date: one.invoice_date,
      challan: null,
    }),
  );
  // Reimbursements of employees are no purchases.
  const purchases = books.get(bills).filter(({ is_reimbursement }) => !is_reimbursement);
  const bought = purchases.map(
    (one): Source => ({
      ...one,
      type: 'vendor_bill',
      side: 'purchase',
      sign: one.doc_type === 'credit_note' ? -1 : 1,
      date: one.bill_date,
      challan: null,
    }),
  );
  const others = books.get(taxDocuments).map(
    (one): Source => ({
      ...one,
      type: 'tax_document',
      side: one.doc_type,
      sign: 1,
      date: one.doc_date,
      challan: one.mushak_challan_no,
    }),
  );
  // Without drafts. Voided documents are included, together with their credit note or reversal.
  return [...sales, ...bought, ...others]
    .flatMap((source) => [source, ...reversalOf(books, source)])
    .filter(({ journal_entry_id, date }) => journal_entry_id !== null && isDayWithin(date, from, to));
}

function reversalOf(books: Store, source: Source): Source[] {
  const { journal_entry_id: id, sign } = source;
  const reversedBy = id === null ? null : journalEntryOf(books, id).reversed_by;
  if (reversedBy === null) return [];
  const { date } = journalEntryOf(books, reversedBy);
  return [{ ...source, date, sign: sign === 1 ? -1 : 1, journal_entry_id: reversedBy }];
}

/** Warnings about tax postings without a document, because of which the return wouldn't match the ledger. */
function unexplained(books: Store, sources: readonly Source[], from: Day, to: Day): string[] {
  if (books.get(accounts).size === 0) return [];
  const documented = new Set(sources.map(({ journal_entry_id }) => journal_entry_id));
  // Only postings that add tax. The others are payments to the treasury.
  const charged = (
    [
      ['output_tax', -1],
      ['input_tax', 1],
    ] as const
  ).flatMap(([purpose, sign]) =>
    linesWithin(books.get(journal).ofAccount(accountFor(books, purpose).id), from, to).filter(
      ({ amount }) => sign * amount > 0,
    ),
  );
  return charged.flatMap(({ entry, amount, account_id }) => {
    const account = books.get(accounts).get(account_id);
    if (documented.has(entry.id)) return [];
    return `${docNo(entry)} of ${entry.date} put ${moneyText(Math.abs(amount))} on ${account?.code} ${account?.name} without an invoice, a bill or a tax document.`;
  });
}

function registerRows(books: Store, { lines, sign, ...source }: Source) {
  const party = books.get(parties).get(source.party_id);
  return lines.map((line) => {
    const code = books.get(taxCodes).find(({ id }) => id === line.tax_code_id);
    return {
      line_no: line.line_no,
      date: source.date,
      party_name: party?.name ?? '',
      party_bin: party?.tax_id ?? null,
      party_address: null,
      mushak_challan_no: source.challan,
      description: line.description,
      hs_code: line.hs_code ?? null,
      qty: quantityText(line.qty),
      unit: line.unit ?? 'pcs',
      rate_pct: String((code?.rate ?? 0) / 10_000),
      taxable_value: moneyText(sign * line.net),
      vat_amount: moneyText(sign * line.tax),
      journal_entry_id: source.journal_entry_id,
      source_type: source.type,
      source_id: source.id,
    };
  });
}

const taxOfAll = (sources: readonly Source[]): Money =>
  sum(sources.flatMap(({ lines, sign }) => lines.map(({ tax }) => sign * tax)));

export interface ReturnRequest {
  period_start: Day;
  period_end: Day;
  label?: string | undefined;
  treasury_challan_no: string | null;
  treasury_amount: Money | null;
  treasury_deposit_date: Day | null;
  treasury_bank_or_code: string | null;
}

export function computeTaxReturn(books: Store, request: ReturnRequest) {
  const sources = sourcesOf(books, request.period_start, request.period_end);
  const sourcesOn = (side: Source['side']) => sources.filter((source) => source.side === side);
  const [output, input] = [taxOfAll(sourcesOn('sale')), taxOfAll(sourcesOn('purchase'))];
  const byRate = new Map<string, { net: Money; tax: Money }>();
  for (const { lines, sign } of sourcesOn('sale')) {
    for (const { tax_code_id, net, tax } of lines) {
      const code = books.get(taxCodes).find(({ id }) => id === tax_code_id);
      const rate = String((code?.rate ?? 0) / 10_000);
      const documented = byRate.get(rate) ?? { net: 0, tax: 0 };
      byRate.set(rate, { net: documented.net + sign * net, tax: documented.tax + sign * tax });
    }
  }
  const count = (type: Source['type']) =>
    new Set(sources.flatMap((source) => (source.type === type ? source.id : []))).size;
  const company = companyOf(books.platform as Store, books.tenantId);
  const paid = request.treasury_amount ?? 0;
  const errors = [
    ...(company.bin_vat ? [] : ['The company has no BIN. Enter it in the company settings.']),
    ...(sources.length > 0 ? [] : ['Nothing was sold or bought in this period.']),
    ...(paid > 0 && !request.treasury_challan_no ? ['The treasury deposit has no challan number.'] : []),
    ...unexplained(books, sources, request.period_start, request.period_end),
  ];
  return {
    id: books.next('tax-return'),
    period_start: request.period_start,
    period_end: request.period_end,
    label: request.label ?? '',
    validation: { ok: errors.length === 0, errors },
    worksheet: {
      boxes: {
        output_vat: moneyText(output),
        input_vat: moneyText(input),
        net_payable: moneyText(output - input),
      },
      sources: {
        invoices: count('invoice'),
        vendor_bills: count('vendor_bill'),
        tax_documents: count('tax_document'),
      },
      output: {
        by_rate: Object.fromEntries(
          [...byRate].map(([rate, { net, tax }]) => [
            rate,
            { taxable_value: moneyText(net), vat: moneyText(tax) },
          ]),
        ),
      },
      registers: {
        purchase_6_1: sourcesOn('purchase').flatMap((source) => registerRows(books, source)),
        sales_6_2: sourcesOn('sale').flatMap((source) => registerRows(books, source)),
      },
    },
  };
}

type TaxReturn = ReturnType<typeof computeTaxReturn>;
export const taxReturns = table((): TaxReturn[] => []);

export function taxReturnOf(books: Store, id: number): TaxReturn {
  const found = books.get(taxReturns).find((one) => one.id === id);
  if (!found) throw notFound('Tax return');
  return found;
}

export function taxReturnAsCsv({ worksheet: { registers } }: TaxReturn): string {
  const rows = Object.entries(registers).flatMap(([register, lines]) =>
    lines.map((line) => [register, ...Object.values(line).map((value) => String(value ?? ''))]),
  );
  const [first] = Object.values(registers).flat();
  return toDelimitedText([['register', ...Object.keys(first ?? {})], ...rows], ',');
}
