import { Badge, Group, Text } from '@mantine/core';
import { Ltr } from '../../../common/office/Ltr';
import { DataTable } from '../../../common/office/table/DataTable';
import { useTranslation } from '../../frame/useTranslation';
import type { AttachmentRow } from './toAttachmentRow';

export function AttachmentList({ rows }: { rows: readonly AttachmentRow[] }) {
  const { t } = useTranslation();
  return (
    <DataTable
      rows={rows}
      minWidth={520}
      empty={t('common.attachment.noAttachments')}
      columns={[
        {
          head: t('common.attachment.file'),
          phone: [1, 'start'],
          cell: (row) => (
            <div style={{ overflowWrap: 'anywhere' }}>
              <Text size="sm" fw={600} dir="auto">
                {row.title}
              </Text>
              {row.filed_path && (
                <Text size="xs" c="dimmed">
                  <Ltr>{row.filed_path}</Ltr>
                </Text>
              )}
            </div>
          ),
        },
        {
          head: t('common.attachment.filing'),
          phone: [1, 'end'],
          cell: ({ filing_category }) =>
            filing_category ? <Badge variant="light">{filing_category}</Badge> : '—',
        },
        {
          head: t('common.attachment.tags'),
          phone: [2, 'start'],
          cell: ({ tags }) =>
            tags.length > 0 ? (
              <Group gap={4}>
                {[...new Set(tags)].map((tag) => (
                  <Badge key={tag} variant="outline">
                    {tag}
                  </Badge>
                ))}
              </Group>
            ) : (
              '—'
            ),
        },
        {
          head: t('common.attachment.metadata'),
          phone: [3, 'start'],
          cell: ({ meta }) => (
            <Text size="xs" c="dimmed">
              <Ltr>{meta}</Ltr>
            </Text>
          ),
        },
      ]}
    />
  );
}
