/** The lines of invoices, quotes, bills and purchase orders. */

export interface DocumentLine {
  line_no: number;
  description: string;
  qty: string;
  unit_price: string;
  tax_code_id: number | null;
  net_amount: string;
  tax_amount: string;
  gross_amount: string;
}
export interface NewDocumentLine {
  description: string;
  qty?: string;
  unit_price: string;
  tax_code_id: number | null;
}
