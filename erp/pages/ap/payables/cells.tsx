import { Box, Group, Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { usePartyName } from '../../../shared/parties/usePartyName';
import { RowMark } from '../../../shared/RowMark';
import { apStatusColor } from '../shared/billLabels';

export const VendorName = ({ id }: { id: number }) => (
  <Text fw={600} dir="auto">
    {usePartyName(id)}
  </Text>
);

/** The first cell of a row, with the colour of its status at the edge; on the phone the badge is enough. */
export const MarkedCell = ({ status, children }: { status: string; children: ReactNode }) => (
  <Group gap={8}>
    <Box visibleFrom="sm">
      <RowMark color={apStatusColor(status)} />
    </Box>
    {children}
  </Group>
);
