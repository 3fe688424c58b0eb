interface Overdue {
  party_id: number;
  doc_no: string | null;
  invoice_id?: number | null;
  bill_id?: number | null;
}

/** The name and path of an overdue document, or those of the party if there is no document. */
export function overdueDocument({ party_id, doc_no, invoice_id, bill_id }: Overdue) {
  const id = invoice_id ?? bill_id;
  const path = invoice_id
    ? `/invoices/${invoice_id}`
    : bill_id
      ? `/ap/bills/${bill_id}`
      : `/parties/${party_id}`;
  return { label: doc_no || (id ? `#${id}` : '—'), path };
}
