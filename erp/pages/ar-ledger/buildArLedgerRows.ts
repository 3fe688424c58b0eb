import type { ArStatement } from '../../api/sales/collecting';
import { fromScaledUnits, toScaledUnits } from '../../shared/amounts';

export interface ArLedgerRow {
  /** Rows that belong to the same receipt share the key. */
  key: string;
  date: string;
  type: 'debit_note' | 'credit_note' | 'payment';
  docNo: string | null;
  description: string;
  amount: string;
  /** Whether it raises or lowers what the customer owes. */
  sign: 1 | -1;
  /** The running balance. */
  balance: string;
}

const compareText = (one: string, other: string) => (one < other ? -1 : Number(one > other));

/** The rows of a customer's ledger by date, with a running balance that starts at 0. */
export function buildArLedgerRows({ invoices, payments }: ArStatement): ArLedgerRow[] {
  const billed = invoices.map((invoice): Omit<ArLedgerRow, 'balance'> => {
    const { invoice_id, doc_no, doc_type, invoice_date: date, grand_total: amount } = invoice;
    const isCredit = doc_type === 'credit_note';
    return {
      key: `inv-${invoice_id}`,
      date,
      type: isCredit ? 'credit_note' : 'debit_note',
      docNo: doc_no,
      description: `${doc_type} #${doc_no ?? invoice_id}`,
      amount,
      sign: isCredit ? -1 : 1,
    };
  });
  const paid = payments.map(
    ({ receipt_id, receipt_date: date, amount, reference = '' }): Omit<ArLedgerRow, 'balance'> => ({
      key: `pay-${receipt_id}`,
      date,
      type: 'payment',
      docNo: String(receipt_id),
      description: `Receipt #${receipt_id} ${reference}`,
      amount,
      sign: -1,
    }),
  );
  let owed = 0n;
  return [...billed, ...paid]
    .sort((one, other) => compareText(one.date, other.date) || compareText(one.key, other.key))
    .map((row) => {
      owed += BigInt(row.sign) * toScaledUnits(row.amount);
      return { ...row, balance: fromScaledUnits(owed) };
    });
}
