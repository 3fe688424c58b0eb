import { Title } from '@mantine/core';
import type { ReactNode } from 'react';

/** A part of a card, under a small heading of its own. */
export const ReportBlock = ({ title, children }: { title: ReactNode; children: ReactNode }) => (
  <section style={{ minWidth: 0 }}>
    <Title order={3} size={14} mb={4}>
      {title}
    </Title>
    {children}
  </section>
);
