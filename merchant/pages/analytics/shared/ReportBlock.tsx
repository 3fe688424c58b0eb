import { Title } from '@mantine/core';
import type { ReactNode } from 'react';

/** Section of a card with its own heading. */
export const ReportBlock = ({ title, children }: { title: ReactNode; children: ReactNode }) => (
  <section style={{ minWidth: 0 }}>
    <Title order={3} size={14} mb={4}>
      {title}
    </Title>
    {children}
  </section>
);
