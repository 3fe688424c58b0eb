import type { Day } from '../../common/values/days';
import { table } from '../core/store';
import type { DocumentLine } from './documents';

/** An order to a vendor. Confirmed orders count against the budget of their category. */
export interface PurchaseOrder {
  id: number;
  doc_no: string;
  party_id: number;
  po_date: Day;
  expense_category_code: string | null;
  status: 'draft' | 'confirmed';
  lines: DocumentLine[];
}

export const purchaseOrders = table((): PurchaseOrder[] => []);
