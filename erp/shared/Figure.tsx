import { Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { MoneyText } from './MoneyText';

interface FigureProps {
  label: ReactNode;
  /** An amount; a negative one is shown with its minus. */
  value?: string | number | null | undefined;
  /** Usually the currency. */
  suffix?: string;
  /** The most important one of several figures. */
  isMain?: boolean;
  /** A short note below the figure. */
  note?: ReactNode;
  /** For content other than a plain amount. */
  children?: ReactNode;
}

/** A figure with its label above. */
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
