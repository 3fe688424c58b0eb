import { Box, Group } from '@mantine/core';
import type { ReactNode } from 'react';
import { RowMark } from '../../../shared/RowMark';
import { apStatusColor } from '../shared/billLabels';

/** The first cell of a row, marked with the colour of its status. Phones only show the status badge. */
export const MarkedCell = ({ status, children }: { status: string; children: ReactNode }) => (
  <Group gap={8}>
    <Box visibleFrom="xs">
      <RowMark color={apStatusColor(status)} />
    </Box>
    {children}
  </Group>
);
