import { Badge, Group, Text } from '@mantine/core';
import IconArrowRight from '@tabler/icons-react/icons/IconArrowRight';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import { formatMoment } from '../../../../common/office/values/dates';
import {
  type FunctionHistoryRow,
  type FunctionStatus,
  gatewayQueries,
} from '../../../api/administration/gateway';
import { STATUSES } from './functionStatuses';

/** Who released what, and when. */
export function StatusHistory() {
  const history = useQuery(gatewayQueries.functionHistory());
  return (
    <PageCard title="Status history">
      <Loaded query={history}>
        {(rows) => (
          <DataTable
            minWidth={720}
            columns={HISTORY_COLUMNS}
            rows={rows}
            empty="No changes yet. Status changes appear here once a founder toggles a feature."
          />
        )}
      </Loaded>
    </PageCard>
  );
}

const HISTORY_COLUMNS: DataColumn<FunctionHistoryRow>[] = [
  {
    head: 'Feature',
    phone: [1, 'start'],
    cell: ({ feature_name, feature_key }) => (
      <div>
        <Text fw={600}>{feature_name}</Text>
        <Text ff="monospace" size="xs" c="dimmed">
          <Ltr>{feature_key}</Ltr>
        </Text>
      </div>
    ),
  },
  {
    head: 'Change',
    phone: [2, 'start'],
    cell: ({ before_status, after_status }) => (
      <Group gap="xs">
        <Status status={before_status} />
        <IconArrowRight size={14} stroke={1.6} className="erp-arrow" />
        <Status status={after_status} />
      </Group>
    ),
  },
  { head: 'Actor', phone: [3, 'start'], cell: ({ actor_name }) => <bdi>{actor_name}</bdi> },
  { head: 'When', phone: [3, 'end'], cell: ({ occurred_at }) => <Ltr>{formatMoment(occurred_at)}</Ltr> },
];

const Status = ({ status }: { status: FunctionStatus | null }) =>
  status ? <Badge color={STATUSES[status]?.color ?? 'gray'}>{STATUSES[status]?.label ?? status}</Badge> : '—';
