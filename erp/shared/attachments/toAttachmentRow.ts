import type { Attachment } from '../../api/administration/attachments';
import { t } from '../../frame/useTranslation';

/** An attachment as shown in lists. */
export interface AttachmentRow {
  id: number;
  title: string;
  /** Type, size and time, as far as known. */
  meta: string;
  filing_category: string | null;
  filed_path: string | null;
  tags: string[];
  active: boolean;
}

type StoredAttachment = Pick<Attachment, 'id'> & { [Name in keyof Attachment]?: Attachment[Name] | null };

/** Older attachments may lack everything but their id. */
export const toAttachmentRow = (attachment: StoredAttachment): AttachmentRow => ({
  id: attachment.id,
  title: attachment.file_name || t('common.attachment.untitled', { id: attachment.id }),
  meta:
    [
      attachment.mime,
      typeof attachment.size_bytes === 'number' &&
        Number.isFinite(attachment.size_bytes) &&
        `${attachment.size_bytes} B`,
      attachment.created_at,
    ]
      .filter(Boolean)
      .join(' · ') || '—',
  filing_category: attachment.filing_category ?? null,
  filed_path: attachment.filed_path ?? null,
  tags: attachment.tags?.filter(Boolean) ?? [],
  active: attachment.active !== false,
});
