import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeFields } from '../../../common/office/calls/mergeEdit';
import { containsValues } from '../../../common/values/containsValues';
import { companyQueryString, getList, LEDGER_QUERY_KEYS, withCompanyId } from '../company';
import { saveFile } from '../files';
import { get, patch, post } from '../request';

/** Tax codes, fiscal positions, the monthly return, and withholding certificates. */

export const TAX_TYPES = ['vat', 'gst', 'sales', 'excise', 'withholding'] as const;
export const TAX_CLASSIFICATIONS = ['standard', 'zero_rated', 'exempt', 'out_of_scope'] as const;

export interface TaxCode {
  id: number;
  code: string;
  name: string;
  tax_type: (typeof TAX_TYPES)[number];
  /** A fraction: 0.15 is 15 %. */
  rate: string;
  price_includes_tax: boolean;
  classification: (typeof TAX_CLASSIFICATIONS)[number];
  valid_from: string | null;
  valid_to: string | null;
  output_account_id: number | null;
  input_account_id: number | null;
}

export interface TaxRemap {
  from_tax_code_id: number;
  to_tax_code_id: number;
}
export interface AccountRemap {
  from_account_id: number;
  to_account_id: number;
}
export interface FiscalPosition {
  id: number;
  code: string;
  name: string;
  region_tag: string | null;
  /** Sent as `remaps`. */
  tax_maps: TaxRemap[];
  /** Sent as `account_remaps`. */
  account_maps: AccountRemap[];
}

export interface WithholdingCertificate {
  id: number;
  cert_type: 'vds' | 'tds';
  cert_no: string;
  cert_date: string;
  party_id: number;
  tax_code_id: number | null;
  base_amount: string;
  tax_amount: string;
  source_type: string;
  source_id: number;
}

/** A sale or purchase for the tax register, outside invoices and bills. */
export interface NewTaxDocument {
  doc_type: 'sale' | 'purchase';
  doc_date: string;
  party_id: number;
  fiscal_position_id: number | null;
  memo: string;
  /** The number of the paper form. */
  mushak_challan_no: string | null;
  lines: {
    tax_code_id: number;
    qty: string;
    unit_price: string;
    description: string;
    hs_code: string | null;
    unit: string;
  }[];
}
interface TaxDocumentTotals {
  net_total: string;
  tax_total: string;
  grand_total: string;
  lines: {
    line_no: number;
    tax_code: string;
    classification: TaxCode['classification'];
    net_amount: string | null;
    tax_amount: string | null;
    gross_amount: string | null;
  }[];
}
export type TaxDocumentPreview = TaxDocumentTotals;
export interface TaxDocument extends TaxDocumentTotals {
  id: number;
  doc_no: string | null;
  status: 'draft' | 'posted';
  journal_entry_id: number | null;
}

export interface VatRegisterRow {
  line_no: number;
  date: string;
  party_name: string;
  party_bin: string | null;
  party_address: string | null;
  mushak_challan_no: string | null;
  description: string;
  hs_code: string | null;
  qty: string;
  unit: string;
  rate_pct: string;
  taxable_value: string | null;
  vat_amount: string | null;
  journal_entry_id: number | null;
  source_type: string;
  source_id: number;
}
export interface VatReturn {
  id: number;
  validation: { ok: boolean; errors: string[] };
  worksheet?: {
    boxes: { output_vat: string; input_vat: string; net_payable: string };
    /** How many documents were counted. */
    sources: { invoices: number; vendor_bills: number; tax_documents: number };
    output?: { by_rate?: Record<string, { taxable_value: string; vat: string }> };
    registers: { purchase_6_1: VatRegisterRow[]; sales_6_2: VatRegisterRow[] };
  };
}

export const listTaxCodes = () => getList<TaxCode>(`/tax/codes${companyQueryString()}`);
export const listFiscalPositions = () =>
  getList<FiscalPosition>(`/tax/fiscal-positions${companyQueryString()}`);
export const listWithholdingCertificates = () =>
  getList<WithholdingCertificate>(`/tax/withholding-certificates${companyQueryString()}`);
export const exportTaxReturnJson = (id: number) =>
  get<unknown>(`/tax/returns/${id}/export${companyQueryString({ format: 'json' })}`);
export const downloadTaxReturnCsv = (id: number) =>
  saveFile(`/tax/returns/${id}/export${companyQueryString({ format: 'csv' })}`, {
    fallbackName: `mushak_${id}.csv`,
  });

export const taxQueries = {
  codes: () => queryOptions({ queryKey: ['tax-codes'], queryFn: listTaxCodes }),
  fiscalPositions: () => queryOptions({ queryKey: ['fiscal-positions'], queryFn: listFiscalPositions }),
  certificates: () => queryOptions({ queryKey: ['wht-certs'], queryFn: listWithholdingCertificates }),
};

interface PositionFields {
  name: string;
  region_tag: string | null;
  remaps: TaxRemap[];
  account_remaps: AccountRemap[];
}
const positionFields = ({ name, region_tag, tax_maps, account_maps }: FiscalPosition): PositionFields => ({
  name,
  region_tag,
  remaps: tax_maps.map(({ from_tax_code_id, to_tax_code_id }) => ({ from_tax_code_id, to_tax_code_id })),
  account_remaps: account_maps.map(({ from_account_id, to_account_id }) => ({
    from_account_id,
    to_account_id,
  })),
});
const sentDocument = (document: NewTaxDocument) => withCompanyId({ ...document, post: false });

export const taxChanges = {
  createTaxCode: defineChange({
    send: (code: Omit<TaxCode, 'id'>): Promise<unknown> => post('/tax/codes', withCompanyId(code)),
    invalidates: () => [['tax-codes']],
    retry: newIn(listTaxCodes, containsValues),
  }),
  /** Creates a fiscal position if no id is given; the code of an existing one can't be changed. */
  saveFiscalPosition: defineChange({
    async send(position: (PositionFields & { code: string }) | Edit<PositionFields>): Promise<unknown> {
      if (!('id' in position)) return post('/tax/fiscal-positions', withCompanyId(position));
      const { id, ...edit } = position;
      const current = (await listFiscalPositions()).find((one) => one.id === id);
      return patch(
        `/tax/fiscal-positions/${id}`,
        withCompanyId(mergeFields(edit, current && positionFields(current))),
      );
    },
    invalidates: () => [['fiscal-positions']],
    retry: newIn(
      listFiscalPositions,
      (row, position) => !('id' in position) && containsValues(row, position),
    ),
  }),
  /** Calculates the amounts without saving anything. */
  simulateTaxDocument: defineChange({
    send: (document: NewTaxDocument) =>
      post<TaxDocumentPreview>('/tax/documents/simulate', sentDocument(document)),
    invalidates: () => [],
    retry: 'idempotent',
  }),
  /**
   * Creates a draft. After a lost response there is no list to check, but a second draft has no effect on the books.
   */
  createTaxDocument: defineChange({
    send: (document: NewTaxDocument) => post<TaxDocument>('/tax/documents', sentDocument(document)),
    invalidates: () => [],
    retry: 'byHand',
  }),
  /** The service rejects a second attempt to post the same document. */
  postTaxDocument: defineChange({
    send: (id: number) => post<Partial<TaxDocument>>(`/tax/documents/${id}/post`, withCompanyId()),
    invalidates: () => LEDGER_QUERY_KEYS,
    retry: { doneBefore: (id) => ({ id, status: 'posted' as const }) },
  }),
  computeTaxReturn: defineChange({
    send: (period: {
      period_start: string;
      period_end: string;
      label?: string;
      treasury_challan_no: string | null;
      treasury_amount: string | null;
      treasury_deposit_date: string | null;
      treasury_bank_or_code: string | null;
    }) => post<VatReturn>('/tax/returns/compute', withCompanyId(period)),
    invalidates: () => [],
    retry: 'idempotent',
  }),
  createWithholdingCertificate: defineChange({
    send: (
      certificate: Omit<WithholdingCertificate, 'id' | 'tax_amount'> & { rate: string | null; memo: string },
    ): Promise<unknown> => post('/tax/withholding-certificates', withCompanyId(certificate)),
    invalidates: () => [['wht-certs']],
    retry: newIn(listWithholdingCertificates, containsValues),
  }),
};
