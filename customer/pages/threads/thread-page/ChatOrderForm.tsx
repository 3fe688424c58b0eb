import { Alert, Button, Group, Stack, Text, Textarea, TextInput, Title } from '@mantine/core';
import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { type ChangeEvent, useState } from 'react';
import { type ChatOrder, getThreadCatalog, placeOrderFromThread, threadKeys } from '../../../api/threads';
import { useMe } from '../../../shared/useMe';
import { OrderLineFields } from './OrderLineFields';
import { emptyLine, type OrderLine, orderItems } from './orderLines';

export type Delivery = Omit<ChatOrder, 'items'>;

interface ChatOrderFormProps {
  threadId: number;
  delivery: Delivery;
  onDelivery(delivery: Delivery): void;
  onDone(): void;
}

export function ChatOrderForm({ threadId, delivery, onDelivery, onDone }: ChatOrderFormProps) {
  const queryClient = useQueryClient();
  const [lines, setLines] = useState<OrderLine[]>(() => [emptyLine()]);
  const { data: me } = useMe();
  const catalog = useQuery({
    queryKey: threadKeys.catalog(threadId),
    queryFn: () => getThreadCatalog(threadId),
  });
  const products = (catalog.data ?? []).map(({ id, name_en, name_bn, sell_price }) => ({
    value: String(id),
    label: `${name_en || name_bn} — ৳${sell_price}`,
  }));
  const items = orderItems(lines);
  const ship_phone = delivery.ship_phone || me?.phone || '';
  const order = useMutation({
    mutationFn: () => placeOrderFromThread(threadId, { ...delivery, ship_phone, items }),
    onSuccess() {
      void queryClient.invalidateQueries({ queryKey: threadKeys.detail(threadId) });
      void queryClient.invalidateQueries({ queryKey: threadKeys.list });
    },
  });

  if (order.data) {
    return (
      <Stack gap="xs">
        <Text c="teal" fw={600} role="status">
          Order placed — {order.data.invoice_no}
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
  }

  const field = (name: keyof Delivery) => ({
    value: delivery[name] ?? '',
    onChange: ({ currentTarget: { value } }: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) =>
      onDelivery({ ...delivery, [name]: value }),
  });
  return (
    <form
      onSubmit={(event) => {
        event.preventDefault();
        order.mutate();
      }}
    >
      <Stack>
        {catalog.error && (
          <Alert color="yellow">
            <div>Catalog could not be loaded — try again.</div>
            <Button mt="xs" onClick={() => catalog.refetch()}>
              Retry
            </Button>
          </Alert>
        )}
        {lines.map((line) => (
          <OrderLineFields
            key={line.key}
            line={line}
            products={products}
            loading={catalog.isPending}
            onChange={(changed) => setLines(lines.map((one) => (one === line ? changed : one)))}
            onRemove={lines.length > 1 ? () => setLines(lines.filter((one) => one !== line)) : null}
          />
        ))}
        <Group>
          <Button disabled={products.length === 0} onClick={() => setLines([...lines, emptyLine()])}>
            Add item
          </Button>
        </Group>
        <Title order={3}>Delivery</Title>
        <TextInput label="Name" autoComplete="name" {...field('ship_name')} />
        <TextInput
          label="Phone"
          type="tel"
          autoComplete="tel"
          required
          {...field('ship_phone')}
          value={ship_phone}
        />
        <Textarea
          label="Address"
          autosize
          minRows={2}
          autoComplete="street-address"
          {...field('ship_address')}
        />
        <TextInput label="District" autoComplete="address-level2" {...field('ship_district')} />
        {order.error && <Alert color="red">{order.error.message || 'Could not place the order.'}</Alert>}
        <Group justify="end">
          <Button type="submit" variant="filled" loading={order.isPending} disabled={items.length === 0}>
            Place order
          </Button>
        </Group>
      </Stack>
    </form>
  );
}
