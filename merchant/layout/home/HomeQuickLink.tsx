import { Card, Group, Text, ThemeIcon } from '@mantine/core';
import type { TablerIcon } from '@tabler/icons-react';
import { Link } from 'react-router';

export function HomeQuickLink({ to, label, icon: Icon }: { to: string; label: string; icon: TablerIcon }) {
  return (
    <Card component={Link} to={to} padding="sm">
      <Group gap="sm" wrap="nowrap">
        <ThemeIcon variant="light" color="gray" size={32}>
          <Icon size={18} stroke={1.6} />
        </ThemeIcon>
        <Text fw={600}>{label}</Text>
      </Group>
    </Card>
  );
}
