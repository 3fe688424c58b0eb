import { Badge, Group, Paper, Switch, Text } from '@mantine/core';
import type { PublishedAnnouncement } from '../../../api/announcements';
import { timeText } from '../../../shared/dateTime';

interface AnnouncementItemProps {
  item: PublishedAnnouncement;
  saving: boolean;
  onSetActive(active: boolean): void;
}

export function AnnouncementItem({ item, saving, onSetActive }: AnnouncementItemProps) {
  const { title, body, active, pushed_at, created_at } = item;
  return (
    <Paper component="article" p="md" aria-label={title}>
      <Group justify="space-between" align="start" wrap="nowrap">
        <div style={{ minWidth: 0, overflowWrap: 'anywhere' }}>
          <Group gap="xs">
            <Text fw={600}>{title}</Text>
            {pushed_at && <Badge color="brimViolet">Pushed</Badge>}
            {!active && <Badge color="gray">Hidden</Badge>}
          </Group>
          <Text style={{ whiteSpace: 'pre-line' }}>{body}</Text>
          <Text size="xs" c="dimmed" mt={4}>
            {timeText(created_at)}
          </Text>
        </div>
        <Switch
          label="Active"
          aria-label={`Active: ${title}`}
          checked={active}
          disabled={saving}
          onChange={(event) => onSetActive(event.currentTarget.checked)}
          style={{ flex: 'none' }}
        />
      </Group>
    </Paper>
  );
}
