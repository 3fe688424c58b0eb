import { Group, Text, Title } from '@mantine/core';
import type { ReactNode } from 'react';

interface PageHeadProps {
  title: ReactNode;
  /** One line below the title. */
  note?: ReactNode;
  /** Buttons at the end. */
  children?: ReactNode;
}

/** The top of a page that is made of cards. */
export const PageHead = ({ title, note, children }: PageHeadProps) => (
  <Group justify="space-between" gap="sm">
    <div style={{ minWidth: 0, overflowWrap: 'anywhere' }}>
      <Title order={1}>{title}</Title>
      {note && (
        <Text size="sm" c="dimmed">
          {note}
        </Text>
      )}
    </div>
    {children && <Group gap="xs">{children}</Group>}
  </Group>
);
