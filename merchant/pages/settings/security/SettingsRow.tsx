import { Group, Stack, Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { Ltr } from '../../../../common/office/Ltr';

/** An entry of a list on this page: two lines and its actions. */
export function SettingsRow({
  title,
  detail,
  truncate = false,
  children,
}: {
  title: ReactNode;
  detail: string;
  truncate?: boolean;
  children?: ReactNode;
}) {
  return (
    <Group justify="space-between" wrap="nowrap" gap="sm" mih={44} role="listitem">
      <Stack gap={0} miw={0} flex={1}>
        <Text component="div" fw={500}>
          {title}
        </Text>
        <Text size="sm" c="dimmed" truncate={truncate} style={{ overflowWrap: 'anywhere' }}>
          <Ltr>{detail}</Ltr>
        </Text>
      </Stack>
      {children}
    </Group>
  );
}
