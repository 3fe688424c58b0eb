import type { MantineColor } from '@mantine/core';
import type { ReactNode } from 'react';

/** The start of a row, marked with the colour of its status. */
export const Marked = ({ color, children }: { color: MantineColor; children: ReactNode }) => (
  <span style={{ borderInlineStart: `3px solid var(--mantine-color-${color}-6)`, paddingInlineStart: 10 }}>
    {children}
  </span>
);

export const MarkedDay = ({ day, color }: { day: string; color: MantineColor }) => (
  <Marked color={color}>
    <bdi dir="ltr" style={{ whiteSpace: 'nowrap' }}>
      {day}
    </bdi>
  </Marked>
);
