import { Button, Group, Stack, Text } from '@mantine/core';

interface OrderPlacedProps {
  invoiceNumber: string;
  /** True if an earlier request created the order: later corrections may be missing, or a second order was meant. */
  isOlder: boolean;
  onDone(): void;
}

export const OrderPlaced = ({ invoiceNumber, isOlder, onDone }: OrderPlacedProps) => (
  <Stack gap="xs">
    <Text c="teal" fw={600} role="status">
      Order placed — {invoiceNumber}
    </Text>
    <Text size="sm" c="dimmed">
      The merchant received your order and will confirm it from this chat.
    </Text>
    {isOlder && (
      <Text size="sm" c="orange">
        It had arrived at your first press already. What you have changed since is not in it; if you meant
        another order, place it again.
      </Text>
    )}
    <Group justify="end" mt="xs">
      <Button autoFocus variant="filled" onClick={onDone}>
        Done
      </Button>
    </Group>
  </Stack>
);
