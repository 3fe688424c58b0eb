import { readDay } from '../../../api/readDay';
import type { NewTaxDocument } from '../../../api/treasury/tax';
import type { TextKey } from '../../../frame/textKey';
import { isValidAmount, isValidQty, normalizeAmount } from '../../../shared/amounts';

export const NEW_TAX_DOCUMENT = {
  doc_type: 'sale' as NewTaxDocument['doc_type'],
  /** Empty for the current day, even if that changes while the page is open. */
  doc_date: '',
  party_id: null as number | null,
  fiscal_position_id: null as number | null,
  tax_code_id: null as number | null,
  qty: '1',
  unit_price: '',
  unit: 'pcs',
  hs_code: '',
  mushak_challan_no: '',
  description: '',
  memo: '',
};
export type TaxDocumentForm = typeof NEW_TAX_DOCUMENT;

/** The error messages of the invalid fields. */
export function taxDocumentErrors(form: TaxDocumentForm): Partial<Record<keyof TaxDocumentForm, TextKey>> {
  return {
    ...(form.party_id === null && { party_id: 'tax.documents.validation.partyRequired' }),
    ...(form.tax_code_id === null && { tax_code_id: 'tax.documents.validation.taxCodeRequired' }),
    ...(!isValidAmount(form.unit_price) && {
      unit_price: 'tax.documents.validation.amountInvalid',
    }),
    ...(!isValidQty(form.qty || '1') && { qty: 'common.validation.invalidQty' }),
    ...(!readDay(form.doc_date) && { doc_date: 'tax.documents.validation.dateRequired' }),
  };
}

/** Converts the values of a valid form for the service. */
export const sentTaxDocument = (form: TaxDocumentForm): NewTaxDocument => ({
  doc_type: form.doc_type,
  doc_date: form.doc_date,
  party_id: Number(form.party_id),
  fiscal_position_id: form.fiscal_position_id,
  memo: form.memo,
  mushak_challan_no: form.mushak_challan_no || null,
  lines: [
    {
      tax_code_id: Number(form.tax_code_id),
      qty: form.qty || '1',
      unit_price: normalizeAmount(form.unit_price),
      description: form.description,
      hs_code: form.hs_code || null,
      unit: form.unit || 'pcs',
    },
  ],
});
