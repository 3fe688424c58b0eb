import { ColorSwatch, Group, Text } from '@mantine/core';

/** One colour of a map or chart, with what it means. */
export function LegendSwatch({ color, label }: { color: string; label: string }) {
  return (
    <Group gap={4} wrap="nowrap">
      <ColorSwatch color={color} size={16} radius={0} />
      <Text size="xs">{label}</Text>
    </Group>
  );
}
