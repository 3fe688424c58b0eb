import { Card, Group, Text, ThemeIcon } from '@mantine/core';
import type { TablerIcon } from '@tabler/icons-react';
import { Ltr } from '../../../common/office/Ltr';
import { TONES, type Tone, tinted } from './tones';

interface HomeKpiCardProps {
  label: string;
  value: string;
  tone?: Tone;
  icon?: TablerIcon;
}

/** One figure of the day. */
export function HomeKpiCard({ label, value, tone = 'slate', icon: Icon }: HomeKpiCardProps) {
  return (
    <Card padding="md" style={tinted(tone)}>
      <Group justify="space-between" align="flex-start" wrap="nowrap" gap="xs">
        <Text size="xs" fw={600} c="dimmed" tt="uppercase" lts="0.03em">
          {label}
        </Text>
        {Icon && (
          <ThemeIcon variant="light" color={TONES[tone]} size={32}>
            <Icon size={18} stroke={1.6} />
          </ThemeIcon>
        )}
      </Group>
      <Text fz={26} fw={600} lh={1.35} truncate>
        <Ltr>{value}</Ltr>
      </Text>
    </Card>
  );
}
