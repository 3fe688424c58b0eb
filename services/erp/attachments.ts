import { table } from '../core/store';

/** A file attached to a document. */
export interface Attachment {
  id: number;
  company_id: number;
  owner_type: 'vendor_bill' | 'expense_report' | 'expense_line' | 'journal_entry' | 'manual';
  owner_id: number;
  file_name: string;
  mime: string;
  size_bytes: number;
  created_at: string;
  filing_category: string | null;
  filed_path: string | null;
  tags: string[];
  active: boolean;
}

export const attachments = table((): Attachment[] => []);
