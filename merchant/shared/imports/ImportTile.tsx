import { Card, Text } from '@mantine/core';

interface ImportTileProps {
  label: string;
  /** Numbers are large and formatted for the locale; texts have at most two lines. */
  value: number | string;
  /** The colour of a number above 0. */
  color?: string;
}

export function ImportTile({ label, value, color }: ImportTileProps) {
  const isNumber = typeof value === 'number';
  return (
    <Card padding="sm">
      <Text size="xs" c="dimmed">
        {label}
      </Text>
      <Text
        fw={600}
        size={isNumber ? 'xl' : 'sm'}
        c={value ? color : undefined}
        lineClamp={2}
        style={{ overflowWrap: 'anywhere' }}
      >
        <bdi>{isNumber ? value.toLocaleString() : value}</bdi>
      </Text>
    </Card>
  );
}
