import { Badge, Card, Group, Table, Text, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { type FunctionChange, functionQueries } from '../../api/functions';
import { formatRelativeTime } from '../../shared/dateTexts';
import { QueryStatus } from '../../shared/QueryStatus';
import { FeatureKey, FunctionTable } from './FunctionTable';
import { functionStatusColor, functionStatusLabel } from './functionStatus';

/** The latest status changes, with their authors. */
export function StatusHistory() {
  const query = useQuery(functionQueries.audits());
  return (
    <Card>
      <Title order={2} mb="sm">
        Status history
      </Title>
      {query.data ? <Changes changes={query.data.items} /> : <QueryStatus query={query} />}
    </Card>
  );
}

const Changes = ({ changes }: { changes: readonly FunctionChange[] }) => (
  <FunctionTable
    empty="No status changes yet."
    columns={[
      ['Feature', '36%'],
      ['Change', '26%'],
      ['Actor', '20%'],
      ['When', '18%'],
    ]}
    rows={changes.map(({ feature_key, before_status, after_status, actor_label, created_at }) => (
      <Table.Tr key={`${feature_key} ${created_at}`}>
        <Table.Td>
          <FeatureKey>{feature_key}</FeatureKey>
        </Table.Td>
        <Table.Td>
          <Group gap={6}>
            <StatusBadge status={before_status} />
            <Text span c="dimmed">
              →
            </Text>
            <StatusBadge status={after_status} />
          </Group>
        </Table.Td>
        <Table.Td>{actor_label}</Table.Td>
        <Table.Td>{formatRelativeTime(created_at)}</Table.Td>
      </Table.Tr>
    ))}
  />
);

const StatusBadge = ({ status }: { status: string | null }) => (
  <Badge color={functionStatusColor(status)}>{status ? functionStatusLabel(status) : '—'}</Badge>
);
