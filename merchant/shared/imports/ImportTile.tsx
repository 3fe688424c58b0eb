import { Card, Text } from '@mantine/core';

interface ImportTileProps {
  label: string;
  /** A figure is drawn large and in the locale's way; a text takes at most two lines. */
  value: number | string;
  color?: string;
}

export function ImportTile({ label, value, color }: ImportTileProps) {
  const isFigure = typeof value === 'number';
  return (
    <Card padding="sm">
      <Text size="xs" c="dimmed">
        {label}
      </Text>
      <Text fw={600} size={isFigure ? 'xl' : 'sm'} c={color} lineClamp={2}>
        {isFigure ? value.toLocaleString() : value}
      </Text>
    </Card>
  );
}
