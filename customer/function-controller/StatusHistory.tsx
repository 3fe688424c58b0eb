/*
 * Loads the log of status changes and shows for each the function, the old and new status, the
 * actor and the time. The caller decides through enabled when the request may start. The query's
 * state then selects the loader, the empty text or the table, and StatusBadge draws both sides of
 * a change.
 */
import { Badge, Card, Center, Group, Loader, Table, Text, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { fetchFunctionHistory, functionKeys } from '../api/functions';
import { formatRelativeTime } from '../shared/dateTexts';
import { functionStatusColor, functionStatusLabel } from './functionStatus';

/** Who changed what; waits until it is known that the reader may see it. */
export function StatusHistory({ enabled }: { enabled: boolean }) {
  // With retry off, a single failed request ends the loading state; by default the query would
  // repeat it several times first and keep the loader on screen.
  const { data, isLoading } = useQuery({
    queryKey: functionKeys.audits,
    queryFn: fetchFunctionHistory,
    enabled,
    retry: false,
  });
  // An empty list stands in while there is no data, so the code below can read the length without
  // checking for undefined.
  const changes = data?.items ?? [];
  return (
    <Card>
      <Title order={2} mb="sm">
        Status history
      </Title>
      {isLoading && (
        <Center py="md">
          <Loader size="sm" />
        </Center>
      )}
      {!isLoading && changes.length === 0 && (
        <Text size="sm" c="dimmed">
          No status changes yet.
        </Text>
      )}
      {changes.length > 0 && (
        <Table.ScrollContainer minWidth={640} type="native">
          <Table striped highlightOnHover layout="fixed">
            <Table.Thead>
              <Table.Tr>
                <Table.Th w="36%">Feature</Table.Th>
                <Table.Th w="26%">Change</Table.Th>
                <Table.Th w="20%">Actor</Table.Th>
                <Table.Th w="18%">When</Table.Th>
              </Table.Tr>
            </Table.Thead>
            <Table.Tbody>
              {changes.map(({ feature_key, before_status, after_status, actor_label, created_at }) => (
                <Table.Tr key={`${feature_key} ${created_at}`}>
                  <Table.Td>
                    <Text size="xs" c="dimmed" ff="monospace" style={{ overflowWrap: 'anywhere' }}>
                      {feature_key}
                    </Text>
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
            </Table.Tbody>
          </Table>
        </Table.ScrollContainer>
      )}
    </Card>
  );
}

/**
 * A null or empty status appears as a dash and never reaches functionStatusLabel, whereas
 * functionStatusColor receives the value as it is and has to accept null.
 */
const StatusBadge = ({ status }: { status: string | null }) => (
  <Badge color={functionStatusColor(status)}>{status ? functionStatusLabel(status) : '—'}</Badge>
);
