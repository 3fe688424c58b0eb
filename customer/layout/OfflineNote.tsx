import { Text } from '@mantine/core';
import { useNetwork } from '@mantine/hooks';

/** Tells why nothing changes any more. */
export const OfflineNote = () =>
  useNetwork().online ? null : (
    <Text size="sm" c="dimmed" mb="sm" role="status">
      You are offline. What you see may be out of date.
    </Text>
  );
