import type { Day } from '../../common/values/days';
import { table } from '../core/store';
import type { DocumentLine } from './documents';

/** What has been ordered from a vendor; a confirmed order counts against its category's budget. */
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
