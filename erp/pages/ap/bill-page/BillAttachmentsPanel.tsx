import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { activeAttachments, attachmentQueries } from '../../../api/administration/attachments';
import { useTranslation } from '../../../frame/useTranslation';
import { AttachmentList } from '../../../shared/attachments/AttachmentList';
import { toAttachmentRow } from '../../../shared/attachments/toAttachmentRow';

export function BillAttachmentsPanel({ billId }: { billId: number }) {
  const { t } = useTranslation();
  const attachments = useQuery(attachmentQueries.list({ entity_type: 'vendor_bill', entity_id: billId }));
  return (
    <PageCard title={t('common.attachment.titleBill')}>
      <Loaded query={attachments} failedTitle={t('common.attachment.failedToLoad')}>
        {(rows) => (
          <AttachmentList
            rows={activeAttachments(rows)
              .filter(({ owner_type, owner_id }) => owner_type === 'vendor_bill' && owner_id === billId)
              .map(toAttachmentRow)}
          />
        )}
      </Loaded>
    </PageCard>
  );
}
