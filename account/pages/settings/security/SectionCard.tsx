import { Card, Group, Stack, Text, Title } from '@mantine/core';
import type { ReactNode } from 'react';

interface SectionCardProps {
  title: string;
  badge?: ReactNode;
  help?: string;
  danger?: boolean;
  children: ReactNode;
}

export function SectionCard({ title, badge, help, danger, children }: SectionCardProps) {
  return (
    <Card padding="md" bd={danger ? '1px solid red' : undefined}>
      <Stack>
        <div>
          <Group gap="xs" wrap="nowrap" justify="space-between" align="start">
            <Title order={3} size="h4" c={danger ? 'red' : undefined}>
              {title}
            </Title>
            {badge}
          </Group>
          {help && (
            <Text size="sm" c="dimmed" mt={4}>
              {help}
            </Text>
          )}
        </div>
        {children}
      </Stack>
    </Card>
  );
}
