import { Text } from '@mantine/core';

export function ImportCountStat({ label, value }: { label: string; value: number }) {
  return (
    <div>
      <Text size="xs" c="dimmed">
        {label}
      </Text>
      <Text size="sm" fw={600}>
        {value.toLocaleString()}
      </Text>
    </div>
  );
}
