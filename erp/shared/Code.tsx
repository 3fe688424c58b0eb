import { Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { Ltr } from '../../common/office/Ltr';

/** For document numbers, codes, dates and times. */
export const Code = ({ children }: { children: ReactNode }) => (
  <Text span ff="monospace" fz={13} style={{ whiteSpace: 'nowrap' }}>
    <Ltr>{children}</Ltr>
  </Text>
);
