import { Group, type MantineColor, Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { Ltr } from './Ltr';

interface FactLineProps {
  label: string;
  color?: MantineColor | undefined;
  /** An amount, a code, a date: whatever reads from left to right on every page. */
  children: ReactNode;
}

/** One of several facts below each other: its name at the start, the value at the end. */
export function FactLine({ label, color, children }: FactLineProps) {
  return (
    <Group justify="space-between" gap="sm" wrap="nowrap">
      <Text c="dimmed">{label}</Text>
      <Text component="div" fw={500} ta="end" c={color}>
        <Ltr>{children}</Ltr>
      </Text>
    </Group>
  );
}
