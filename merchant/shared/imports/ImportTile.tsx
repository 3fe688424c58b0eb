import { Card, Text } from '@mantine/core';

interface ImportTileProps {
  label: string;
  /** A figure is drawn large and in the locale's way; a text takes at most two lines. */
  value: number | string;
  /** Of a figure above 0. */
  color?: string;
}

export function ImportTile({ label, value, color }: ImportTileProps) {
  const isFigure = typeof value === 'number';
  return (
    <Card padding="sm">
      <Text size="xs" c="dimmed">
        {label}
      </Text>
      <Text
        fw={600}
        size={isFigure ? 'xl' : 'sm'}
        c={value ? color : undefined}
        lineClamp={2}
        style={{ overflowWrap: 'anywhere' }}
      >
        <bdi>{isFigure ? value.toLocaleString() : value}</bdi>
      </Text>
    </Card>
  );
}
