import { Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { type Attachment, attachmentQueries } from '../../../api/administration/attachments';
import { useTranslation } from '../../../frame/useTranslation';
import { AttachmentList } from '../../../shared/attachments/AttachmentList';
import { toAttachmentRow } from '../../../shared/attachments/toAttachmentRow';

/** The receipts and other attachments of a report's lines. */
export function ExpenseLineAttachments({ lineIds }: { lineIds: readonly number[] }) {
  const { t } = useTranslation();
  const hasLines = lineIds.length > 0;
  const attachments = useQuery({ ...attachmentQueries.ofExpenseLines(lineIds), enabled: hasLines });
  const belongs = ({ active, owner_type, owner_id }: Attachment) =>
    active !== false && owner_type === 'expense_line' && owner_id !== null && lineIds.includes(owner_id);
  return (
    <PageCard title={t('common.attachment.titleExpense')}>
      {hasLines ? (
        <Loaded query={attachments} failedTitle={t('common.attachment.failedToLoad')}>
          {(all) => <AttachmentList rows={all.filter(belongs).map(toAttachmentRow)} />}
        </Loaded>
      ) : (
        <Text c="dimmed">{t('common.attachment.noLinesToShow')}</Text>
      )}
    </PageCard>
  );
}
