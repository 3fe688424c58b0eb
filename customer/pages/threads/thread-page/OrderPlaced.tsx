import { Button, Group, Stack, Text } from '@mantine/core';

export const OrderPlaced = ({ invoiceNumber, onDone }: { invoiceNumber: string; onDone(): void }) => (
  <Stack gap="xs">
    <Text c="teal" fw={600} role="status">
      Order placed — {invoiceNumber}
    </Text>
    <Text size="sm" c="dimmed">
      The merchant received your order and will confirm it from this chat.
    </Text>
    <Group justify="end" mt="xs">
      <Button variant="filled" onClick={onDone}>
        Done
      </Button>
    </Group>
  </Stack>
);
