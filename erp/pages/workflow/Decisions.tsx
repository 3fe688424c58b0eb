import { Card, Select, Text } from '@mantine/core';
import { ListBar } from '../../../common/office/table/ListBar';
import { ListTable } from '../../../common/office/table/ListTable';
import type { ListColumn } from '../../../common/office/table/list';
import { SearchField } from '../../../common/office/table/SearchField';
import { useColumns } from '../../../common/office/table/useColumns';
import { useListAddress } from '../../../common/office/table/useListAddress';
import { useWholeList } from '../../../common/office/table/useWholeList';
import {
  APPROVAL_DOC_TYPES,
  type ApprovalDecision,
  approvalQueries,
} from '../../api/administration/approvals';
import { t, useTranslation } from '../../frame/useTranslation';
import { Code } from '../../shared/Code';
import { localMinute } from '../../shared/localMinute';
import { MoneyText } from '../../shared/MoneyText';
import { StatusBadge } from '../../shared/StatusBadge';

const START = { doc_type: '', doc_id: '', ordering: '', page_size: 50 };

/** The service returns the action, but the badge shows its result. */
const DONE: Record<string, string> = { approve: 'approved', reject: 'rejected' };

const COLUMNS: ListColumn<ApprovalDecision>[] = [
  {
    key: 'at',
    label: () => t('common.field.date'),
    width: 160,
    phone: [2, 'start'],
    cell: ({ at }) => <Code>{localMinute(at)}</Code>,
  },
  {
    key: 'doc_type',
    label: () => t('common.field.type'),
    width: 140,
    phone: [1, 'start'],
    cell: ({ doc_type }) => <Code>{doc_type}</Code>,
  },
  {
    key: 'doc_id',
    label: () => t('workflow.decisions.docId'),
    width: 80,
    phone: [1, 'start'],
    cell: ({ doc_id }) => (
      <b>
        <Code>#{doc_id}</Code>
      </b>
    ),
  },
  {
    // Not `action`, as the table pins a column with this key at the end, for buttons.
    key: 'decision',
    label: () => t('workflow.decisions.action'),
    width: 110,
    phone: [2, 'end'],
    cell: ({ action }) => <StatusBadge status={DONE[action] ?? action} label={action} />,
  },
  {
    key: 'actor_user_id',
    label: () => t('workflow.decisions.actor'),
    width: 80,
    phone: [2, 'start'],
    cell: ({ actor_user_id }) => <Code>#{actor_user_id ?? '—'}</Code>,
  },
  {
    key: 'amount_snapshot',
    label: () => t('common.field.amount'),
    width: 140,
    end: true,
    phone: [1, 'end'],
    cell: ({ amount_snapshot }) => <MoneyText isExact value={amount_snapshot} />,
  },
  {
    key: 'comment',
    label: () => t('common.field.memo'),
    width: 320,
    phone: [3, 'start'],
    cell: ({ comment }) => (
      <Text dir="auto" style={{ whiteSpace: 'normal', overflowWrap: 'anywhere' }}>
        {comment ?? '—'}
      </Text>
    ),
  },
];

export function Decisions() {
  const { t } = useTranslation();
  const address = useListAddress(START);
  const columns = useColumns('approval-decisions', COLUMNS);
  const { doc_type, doc_id } = address.filter;
  const list = useWholeList(
    address,
    approvalQueries.decisions({ doc_type, doc_id: doc_id ? Number(doc_id) : null }),
  );
  const idField = address.field('doc_id');
  return (
    <Card padding={0}>
      <ListBar list={list}>
        <Select
          label={t('common.field.type')}
          data={APPROVAL_DOC_TYPES.map((value) => ({
            value,
            label: t(`workflow.docTypes.${value || 'all'}`),
          }))}
          {...address.field('doc_type')}
        />
        <SearchField
          label={t('workflow.decisions.docId')}
          inputMode="numeric"
          leftSection={null}
          {...idField}
          // Document ids are integers.
          onChange={(text) => idField.onChange(text.replace(/\D/g, ''))}
        />
      </ListBar>
      <ListTable
        list={list}
        columns={columns}
        rowName={({ doc_type: type, doc_id: id }) => `${type} #${id}`}
        texts={{
          many: t('workflow.tabs.decisions'),
          empty: t('workflow.decisions.emptyTitle'),
          failed: t('workflow.decisions.errorTitle'),
        }}
        emptyAction={<Text c="dimmed">{t('workflow.decisions.emptyDescription')}</Text>}
      />
    </Card>
  );
}
