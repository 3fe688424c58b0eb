import { Group, type MantineColor, Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { Ltr } from './Ltr';

interface FactLineProps {
  label: string;
  color?: MantineColor | undefined;
  /** An amount, a code or a date: always written from left to right. */
  children: ReactNode;
}

/** A line with a label at the start and its value at the end. */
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
