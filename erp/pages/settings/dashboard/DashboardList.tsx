import { Button, Group, Stack, Text, Title } from '@mantine/core';
import { useTranslation } from '../../../frame/useTranslation';

interface StoredDashboard {
  id: string;
  name: string;
  count: number;
}

interface DashboardListProps {
  dashboards: readonly StoredDashboard[];
  statuses: readonly StoredDashboard[];
  isFull: boolean;
  onCreate(): void;
}

export function DashboardList({ dashboards, statuses, isFull, onCreate }: DashboardListProps) {
  const { t } = useTranslation();
  return (
    <Stack>
      <Group justify="space-between">
        <Title order={2} size="h3">
          {t('settings.dashboard.dashboards')}
        </Title>
        <Button variant="filled" disabled={isFull} onClick={onCreate}>
          {t('settings.dashboard.createNew')}
        </Button>
      </Group>
      {isFull && (
        <Text size="sm" c="red">
          {t('settings.dashboard.maxReached')}
        </Text>
      )}
      <Text size="sm" fw={600}>
        {t('settings.dashboard.defaultDashboard')}
      </Text>
      <StoredList stored={dashboards} unit="reports" />
      <Title order={2} size="h3">
        {t('settings.dashboard.statuses')}
      </Title>
      <StoredList stored={statuses} unit="cards" />
    </Stack>
  );
}

function StoredList({ stored, unit }: { stored: readonly StoredDashboard[]; unit: string }) {
  const { t } = useTranslation();
  if (stored.length === 0) {
    return (
      <Text size="sm" c="dimmed">
        {t('settings.dashboard.emptyList')}
      </Text>
    );
  }
  return stored.map(({ id, name, count }) => (
    <Group key={id} justify="space-between" wrap="nowrap">
      <Text size="sm" fw={600} style={{ overflowWrap: 'anywhere' }}>
        <bdi>{name}</bdi>
      </Text>
      <Text size="sm" c="dimmed" style={{ whiteSpace: 'nowrap' }}>
        {count} {unit}
      </Text>
    </Group>
  ));
}
