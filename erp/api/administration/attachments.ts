import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { whenNotNull, whenSet } from '../../../common/office/calls/query';
import { companyFormData, companyQueryString } from '../company';
import { get, post } from '../request';

/** Files that are attached to documents. */

export interface Attachment {
  id: number;
  owner_type: string;
  owner_id: number | null;
  file_name: string;
  mime: string;
  size_bytes: number;
  created_at: string;
  filing_category: string | null;
  filed_path: string | null;
  tags: string[];
  active?: boolean;
}

export const ATTACHMENT_ENTITY_OPTIONS = [
  { value: '', label: 'All' },
  { value: 'vendor_bill', label: 'Vendor bill' },
  { value: 'expense_report', label: 'Expense report' },
  { value: 'journal_entry', label: 'Journal entry' },
  { value: 'manual', label: 'Manual' },
] as const;

interface AttachmentFilter {
  entity_type?: string | undefined;
  entity_id?: number | null | undefined;
}
export const listAttachments = ({ entity_type, entity_id }: AttachmentFilter = {}) =>
  get<Attachment[]>(
    `/dms/attachments${companyQueryString({ entity_type: whenSet(entity_type), entity_id: whenNotNull(entity_id) })}`,
  );

export const attachmentQueries = {
  list: (filter: AttachmentFilter = {}) =>
    queryOptions({ queryKey: ['dms-attachments', filter], queryFn: () => listAttachments(filter) }),
  /** The receipts of an expense report; the service only lists them per line. */
  ofExpenseLines: (lineIds: readonly number[]) =>
    queryOptions({
      queryKey: ['dms-attachments', 'expense_lines', lineIds.toSorted((one, other) => one - other).join()],
      queryFn: async () => {
        const attachments = await Promise.all(
          lineIds.map((id) => listAttachments({ entity_type: 'expense_line', entity_id: id })),
        );
        return attachments.flat();
      },
      retry: false,
    }),
};

/** Whether the attachment is an upload of this file. */
export const isCopyOf = ({ file_name, size_bytes }: Attachment, { name, size }: File) =>
  file_name === name && size_bytes === size;

export const attachmentChanges = {
  uploadAttachment: defineChange({
    send: (upload: { entity_type: string; entity_id?: number; file: File }): Promise<unknown> =>
      post('/dms/attachments', companyFormData(upload)),
    invalidates: () => [['dms-attachments']],
    retry: newIn(
      ({ entity_type, entity_id }) => listAttachments({ entity_type, entity_id }),
      (attachment, { file }) => isCopyOf(attachment, file),
    ),
  }),
  deactivateAttachment: defineChange({
    send: (id: number): Promise<unknown> => post(`/dms/attachments/${id}/deactivate`),
    invalidates: () => [['dms-attachments']],
    retry: 'idempotent',
  }),
};

export const activeAttachments = (attachments: readonly Attachment[], activeOnly = true) =>
  activeOnly ? attachments.filter(({ active }) => active !== false) : [...attachments];
