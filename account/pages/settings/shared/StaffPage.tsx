import { Anchor, Group, Stack, Text, ThemeIcon, Title } from '@mantine/core';
import type { TablerIcon } from '@tabler/icons-react';
import type { ReactNode } from 'react';
import { Link } from 'react-router';

interface StaffPageProps {
  icon: TablerIcon;
  color: string;
  title: string;
  subtitle?: string;
  /** Label of the link back to the hub's home page. */
  back?: string;
  maxWidth?: number;
  testId: string;
  children: ReactNode;
}

/** Layout of the pages for the platform's staff. */
export function StaffPage({ icon: Icon, color, title, subtitle, back, maxWidth, ...page }: StaffPageProps) {
  return (
    <Stack maw={maxWidth} data-testid={page.testId}>
      <Group justify="space-between" align="start">
        <Group gap="sm" wrap="nowrap" align={subtitle ? 'start' : 'center'} flex="1 1 300px">
          <ThemeIcon size={40} radius="lg" variant="light" color={color}>
            <Icon size={20} stroke={1.6} />
          </ThemeIcon>
          <div>
            <Title order={1}>{title}</Title>
            {subtitle && <Text c="dimmed">{subtitle}</Text>}
          </div>
        </Group>
        {back && (
          <Anchor component={Link} to="/" size="sm" fw={500} flex="none">
            {back}
          </Anchor>
        )}
      </Group>
      {page.children}
    </Stack>
  );
}
