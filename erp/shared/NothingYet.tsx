import { Stack, Text } from '@mantine/core';
import type { ReactNode } from 'react';

/** Stands in the place of a list that is empty, and says how to begin it. */
export const NothingYet = ({ title, children }: { title: string; children?: ReactNode }) => (
  <Stack gap={4} py="xl" align="center" ta="center">
    <Text fw={600}>{title}</Text>
    {children && (
      <Text size="sm" c="dimmed" component="div">
        {children}
      </Text>
    )}
  </Stack>
);
