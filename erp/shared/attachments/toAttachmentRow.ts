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

type GivenAttachment = Pick<Attachment, 'id'> & { [Name in keyof Attachment]?: Attachment[Name] | null };

/** Older attachments may lack everything but their id. */
export const toAttachmentRow = (paper: GivenAttachment): AttachmentRow => ({
  id: paper.id,
  title: paper.file_name || t('common.attachment.untitled', { id: paper.id }),
  meta:
    [
      paper.mime,
      typeof paper.size_bytes === 'number' && Number.isFinite(paper.size_bytes) && `${paper.size_bytes} B`,
      paper.created_at,
    ]
      .filter(Boolean)
      .join(' · ') || '—',
  filing_category: paper.filing_category ?? null,
  filed_path: paper.filed_path ?? null,
  tags: paper.tags?.filter(Boolean) ?? [],
  active: paper.active !== false,
});
