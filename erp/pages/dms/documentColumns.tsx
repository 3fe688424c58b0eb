import { Text } from '@mantine/core';
import { Ltr } from '../../../common/office/Ltr';
import type { ListColumn } from '../../../common/office/table/list';
import type { Attachment } from '../../api/administration/attachments';
import { t } from '../../frame/useTranslation';
import { Code } from '../../shared/Code';
import { RowButton } from '../../shared/RowChange';
import { StatusBadge } from '../../shared/StatusBadge';

export const documentName = ({ file_name, id }: Attachment) => file_name || `#${id}`;
const isActive = ({ active }: Attachment) => active !== false;

export const DOCUMENT_COLUMNS: ListColumn<Attachment>[] = [
  {
    key: 'owner_type',
    label: () => t('common.field.type'),
    width: 150,
    phone: [2, 'start'],
    cell: ({ owner_type }) => <Code>{owner_type}</Code>,
  },
  {
    key: 'owner_id',
    label: () => t('dms.entityId'),
    width: 100,
    phone: [2, 'start'],
    cell: ({ owner_id }) => <Ltr>#{owner_id ?? '—'}</Ltr>,
  },
  {
    key: 'file_name',
    label: () => t('dms.fileName'),
    width: 260,
    phone: [1, 'start'],
    cell: ({ file_name }) => (
      <Text fw={600} dir="auto" style={{ overflowWrap: 'anywhere' }}>
        {file_name}
      </Text>
    ),
  },
  {
    key: 'filing_category',
    label: () => t('dms.filingCategory'),
    width: 150,
    phone: [3, 'start'],
    cell: ({ filing_category }) => filing_category ?? '—',
  },
  {
    key: 'tags',
    label: () => t('dms.tags'),
    width: 170,
    cell: ({ tags }) => tags.join(', ') || '—',
  },
  {
    key: 'active',
    label: () => t('common.field.status'),
    width: 110,
    phone: [1, 'end'],
    cell(paper) {
      const status = isActive(paper) ? 'active' : 'inactive';
      return <StatusBadge status={status} label={t(`common.status.${status}`)} />;
    },
  },
  {
    key: 'actions',
    label: () => t('common.field.actions'),
    width: 120,
    end: true,
    holdsControls: true,
    phone: [3, 'end'],
    cell: (paper) =>
      isActive(paper) && (
        <RowButton id={paper.id} rowName={documentName(paper)} c="var(--bv-danger)">
          {t('common.actions.deactivate')}
        </RowButton>
      ),
  },
];
