import { Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { MoneyText } from './MoneyText';

interface FigureProps {
  label: ReactNode;
  /** An amount; below zero it says so. */
  value?: string | number | null | undefined;
  /** Mostly the currency. */
  suffix?: string;
  /** The answer among several figures. */
  isMain?: boolean;
  /** A word about the figure, below it. */
  note?: ReactNode;
  /** For what is no plain amount. */
  children?: ReactNode;
}

/** A figure under its name. */
export const Figure = ({ label, value, suffix, isMain = false, note, children }: FigureProps) => (
  <div style={{ width: 'fit-content' }}>
    <Text size="sm" c="dimmed">
      {label}
    </Text>
    <Text fz={isMain ? 26 : 18} fw={700} lh={1.3} component="div">
      {children ?? (
        <MoneyText
          value={value}
          tone={Number(value) < 0 ? 'negative' : 'neutral'}
          {...(suffix && { suffix })}
        />
      )}
    </Text>
    {note && (
      <Text size="xs" c="dimmed">
        {note}
      </Text>
    )}
  </div>
);
