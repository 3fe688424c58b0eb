import type { Day } from '../../common/values/days';
import { notFound, Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';
import { accountFor } from './accounts';
import { type DocumentLine, type LineInput, totalsOf, withTax } from './documents';
import { fiscalPositions, mappedAccount } from './fiscalPositions';
import { post } from './journal';
import { moneyText } from './money';
import { partyOf } from './parties';
import { taxCodes, taxPostings } from './taxCodes';

/** A sale or purchase that is only recorded for the tax register, without an invoice or bill. */
export interface TaxDocument {
  id: number;
  doc_no: string | null;
  doc_type: 'sale' | 'purchase';
  doc_date: Day;
  party_id: number;
  fiscal_position_id: number | null;
  mushak_challan_no: string | null;
  memo: string;
  status: 'draft' | 'posted';
  lines: (DocumentLine & { hs_code: string | null; unit: string })[];
  journal_entry_id: number | null;
}

export const taxDocuments = table((): TaxDocument[] => []);

export type NewTaxDocument = Omit<TaxDocument, 'id' | 'doc_no' | 'status' | 'lines' | 'journal_entry_id'> & {
  lines: (LineInput & { hs_code: string | null; unit: string })[];
};

/** Calculates a document without storing it. A fiscal position may replace the tax codes. */
export function draftTaxDocument(books: Store, fields: NewTaxDocument): Omit<TaxDocument, 'id'> {
  partyOf(books, fields.party_id);
  const position = books.get(fiscalPositions).find(({ id }) => id === fields.fiscal_position_id);
  const lines = fields.lines.map((line) => {
    const map = position?.tax_maps.find(({ from_tax_code_id }) => from_tax_code_id === line.tax_code_id);
    return { ...line, tax_code_id: map?.to_tax_code_id ?? line.tax_code_id };
  });
  return {
    doc_no: null,
    status: 'draft',
    journal_entry_id: null,
    ...fields,
    lines: withTax(books, lines) as TaxDocument['lines'],
  };
}

export function taxDocumentRecord(books: Store, { lines, ...document }: Omit<TaxDocument, 'id'>) {
  const { net, tax, gross } = totalsOf(lines);
  return {
    ...document,
    net_total: moneyText(net),
    tax_total: moneyText(tax),
    grand_total: moneyText(gross),
    lines: lines.map((line) => {
      const code = books.get(taxCodes).find(({ id }) => id === line.tax_code_id);
      return {
        line_no: line.line_no,
        tax_code: code?.code ?? '',
        classification: code?.classification ?? 'out_of_scope',
        net_amount: moneyText(line.net),
        tax_amount: moneyText(line.tax),
        gross_amount: moneyText(line.net + line.tax),
      };
    }),
  };
}

export function postTaxDocument(books: Store, id: number, by: number): TaxDocument {
  const document = books.get(taxDocuments).find((one) => one.id === id);
  if (!document) throw notFound('Tax document');
  if (document.status === 'posted') throw new Refusal(409, 'This document is posted already.');
  const { party_id, doc_type, doc_date: date, lines } = document;
  const isSale = doc_type === 'sale';
  const sign = isSale ? -1 : 1;
  const { net, gross } = totalsOf(lines);
  const mapped = (accountId: number) => mappedAccount(books, document.fiscal_position_id, accountId);
  const sides = [
    // There is no invoice, so the amount is posted to the party's wallet.
    { account_id: accountFor(books, 'party_wallet').id, amount: -sign * gross, party_id },
    {
      account_id: mapped(accountFor(books, isSale ? 'sales' : 'other_expense').id),
      amount: sign * net,
      party_id,
    },
    ...taxPostings(books, lines, isSale ? 'output' : 'input', sign).map((one) => ({
      ...one,
      account_id: mapped(one.account_id),
    })),
  ];
  const doc_no = `VAT-${String(id).padStart(4, '0')}`;
  const entry = post(
    books,
    sides.filter(({ amount }) => amount !== 0),
    { type: 'tax_document', id, date, memo: document.memo || doc_no, by },
  );
  return Object.assign(document, { doc_no, status: 'posted' as const, journal_entry_id: entry.id });
}
