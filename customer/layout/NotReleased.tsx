import { Stack, Text } from '@mantine/core';

/** Replaces pages whose function is not released to the consumer. */
export const NotReleased = () => (
  <Stack align="center" gap={4} py={56}>
    <Text fw={600}>Feature not released</Text>
    <Text size="sm" c="dimmed">
      This section is not available yet.
    </Text>
  </Stack>
);
