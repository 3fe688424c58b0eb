import { Text } from '@mantine/core';
import { useNetwork } from '@mantine/hooks';

/** Explains outdated data while offline. */
export const OfflineNote = () =>
  useNetwork().online ? null : (
    <Text size="sm" c="dimmed" mb="sm" role="status">
      You are offline. What you see may be out of date.
    </Text>
  );
