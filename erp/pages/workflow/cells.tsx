import { Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { Ltr } from '../../../common/office/Ltr';

/** Codes, numbers and times. */
export const Code = ({ children }: { children: ReactNode }) => (
  <Text span ff="monospace" fz={13} style={{ whiteSpace: 'nowrap' }}>
    <Ltr>{children}</Ltr>
  </Text>
);

/** Every digit as it is kept, what stands behind the point quieter. */
export function ExactAmount({ value }: { value: string }) {
  const [whole, fraction] = value.split('.');
  return (
    <Code>
      <b>{whole}</b>
      {fraction && (
        <Text span inherit c="dimmed">
          .{fraction}
        </Text>
      )}
    </Code>
  );
}
