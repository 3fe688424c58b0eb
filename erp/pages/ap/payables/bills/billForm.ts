import type { Bill, BillDocType, NewBill } from '../../../../api/purchases/bills';
import type { useTranslation } from '../../../../frame/useTranslation';
import { isValidAmount, isValidQty } from '../../../../shared/amounts';
import { lineOf, NEW_LINE } from '../../../../shared/documentLine';

export const NEW_BILL = {
  ...NEW_LINE,
  party_id: null as number | null,
  bill_date: '',
  vendor_invoice_no: '',
  doc_type: 'standard' as BillDocType,
  origin_bill_id: null as number | null,
  fiscal_position_id: null as number | null,
  payment_terms_days: '',
};
export type BillValues = typeof NEW_BILL;

/** The bills that a credit note can correct: posted ones, filtered by vendor if one is selected. */
export const originBills = (bills: readonly Bill[], vendorId: number | null): Bill[] =>
  bills.filter(
    ({ status, doc_type, party_id }) =>
      status === 'posted' && doc_type === 'standard' && (vendorId === null || party_id === vendorId),
  );

export const checkBill = (
  { party_id, bill_date, doc_type, origin_bill_id, qty, unit_price }: BillValues,
  t: ReturnType<typeof useTranslation>['t'],
) => ({
  party_id: party_id === null ? t('ap.bills.validation.vendorRequired') : null,
  bill_date: bill_date ? null : t('ap.bills.validation.dateRequired'),
  origin_bill_id:
    doc_type === 'credit_note' && origin_bill_id === null
      ? t('ap.bills.validation.originBillRequired')
      : null,
  qty: isValidQty(qty || '1') ? null : t('common.validation.invalidQty'),
  unit_price: isValidAmount(unit_price) ? null : t('ap.bills.validation.amountInvalid'),
});

export const billFields = (values: BillValues): NewBill => ({
  party_id: values.party_id as number,
  bill_date: values.bill_date,
  vendor_invoice_no: values.vendor_invoice_no.trim() || null,
  doc_type: values.doc_type,
  origin_bill_id: values.doc_type === 'credit_note' ? values.origin_bill_id : null,
  payment_terms_days: Number(values.payment_terms_days) || null,
  fiscal_position_id: values.fiscal_position_id,
  ...(values.memo.trim() && { memo: values.memo.trim() }),
  lines: [lineOf({ ...values, description: values.description.trim() || 'Line' })],
});
