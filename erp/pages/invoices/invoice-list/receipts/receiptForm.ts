import type { TFunction } from 'i18next';
import type { Invoice } from '../../../../api/sales/invoices';
import type { NewReceipt } from '../../../../api/sales/receipts';
import { isValidAmount, normalizeAmount } from '../../../../shared/amounts';

export const NEW_RECEIPT = {
  party_id: null as number | null,
  receipt_date: '',
  total_amount: '',
  cash_account_id: null as number | null,
  invoice_id: null as number | null,
  apply_amount: '',
  allow_on_account: true,
  auto_match: true,
  write_off_amount: '',
  reference: '',
};
export type ReceiptValues = typeof NEW_RECEIPT;

/** The invoices that a receipt can settle; of all customers if none is selected. */
export const openInvoices = (invoices: readonly Invoice[], partyId: number | null): Invoice[] =>
  invoices.filter(
    ({ status, doc_type, amount_due, party_id }) =>
      status === 'posted' &&
      doc_type === 'standard' &&
      Number(amount_due) > 0 &&
      (partyId === null || party_id === partyId),
  );

/** The text contains digits but isn't a valid amount, such as ".5". */
const isInvalidAmount = (text: string) => /\d/.test(text) && !isValidAmount(text);

export function checkReceipt(values: ReceiptValues, t: TFunction<'erp'>) {
  const invalid = t('ar.receiptsTab.validation.invalidAmount');
  return {
    party_id: values.party_id === null ? t('ar.receiptsTab.validation.customerRequired') : null,
    receipt_date: values.receipt_date ? null : t('common.validation.dateRequired'),
    total_amount: isValidAmount(values.total_amount) ? null : invalid,
    apply_amount: values.invoice_id !== null && isInvalidAmount(values.apply_amount) ? invalid : null,
    write_off_amount: isInvalidAmount(values.write_off_amount) ? invalid : null,
  };
}

/** Without an amount for the selected invoice, the service decides how to apply the payment. */
export function receiptFields(values: ReceiptValues): NewReceipt {
  const { invoice_id, apply_amount, write_off_amount } = values;
  const applications =
    invoice_id !== null && isValidAmount(apply_amount)
      ? [{ invoice_id, amount: normalizeAmount(apply_amount) }]
      : undefined;
  return {
    party_id: values.party_id as number,
    receipt_date: values.receipt_date,
    total_amount: normalizeAmount(values.total_amount),
    cash_account_id: values.cash_account_id,
    ...(applications && { applications }),
    auto_match: !applications && values.auto_match,
    allow_on_account: values.allow_on_account,
    write_off_amount: isValidAmount(write_off_amount) ? normalizeAmount(write_off_amount) : null,
    reference: values.reference || null,
    memo: '',
  };
}
