import { Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { MoneyText } from './MoneyText';

interface FigureProps {
  label: ReactNode;
  value: string | number | null | undefined;
  /** The answer among several figures. */
  isMain?: boolean;
}

/** An amount under its name; below zero it says so. */
export const Figure = ({ label, value, isMain = false }: FigureProps) => (
  <div style={{ width: 'fit-content' }}>
    <Text size="sm" c="dimmed">
      {label}
    </Text>
    <Text fz={isMain ? 26 : 18} fw={700} lh={1.3}>
      <MoneyText
        value={value}
        showSign={Number(value) < 0}
        tone={Number(value) < 0 ? 'negative' : 'neutral'}
      />
    </Text>
  </div>
);
