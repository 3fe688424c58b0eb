import { ColorSwatch, Group, Text } from '@mantine/core';

/** One colour in the legend of a map or chart. */
export function LegendSwatch({ color, label }: { color: string; label: string }) {
  return (
    <Group gap={4} wrap="nowrap">
      <ColorSwatch color={color} size={16} radius={0} />
      <Text size="xs">{label}</Text>
    </Group>
  );
}
