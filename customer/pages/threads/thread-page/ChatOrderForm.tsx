import { Button, Group, Stack, Textarea, TextInput, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import type { ChangeEvent } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { usePersistedState } from '../../../../common/session/usePersistedState';
import { type ChatOrder, threadQueries } from '../../../api/threads';
import { useMe } from '../../../shared/useMe';
import { OrderLineFields } from './OrderLineFields';
import { emptyLine, type OrderLine, orderItems } from './orderLines';

export type Delivery = Omit<ChatOrder, 'items'>;

export const chatOrderName = (threadId: number) => `order from chat ${threadId}`;

interface ChatOrderFormProps {
  threadId: number;
  delivery: Delivery;
  onDelivery(delivery: Delivery): void;
  order: { isPending: boolean; error: unknown };
  onOrder(order: ChatOrder): void;
}

export function ChatOrderForm({ threadId, delivery, onDelivery, order, onOrder }: ChatOrderFormProps) {
  const [lines, setLines] = usePersistedState<OrderLine[]>(chatOrderName(threadId), [emptyLine()]);
  const { data: me } = useMe();
  const catalog = useQuery(threadQueries.catalog(threadId));
  const products = catalog.data?.map(({ id, name_en, name_bn, sell_price }) => ({
    value: String(id),
    label: `${name_en || name_bn} — ৳${sell_price}`,
    otherName: name_bn,
    price: `৳${sell_price}`,
  }));
  const items = orderItems(lines);
  // Defaults to the consumer's own number.
  const ship_phone = delivery.ship_phone ?? me?.phone ?? '';
  const field = (name: keyof Delivery) => ({
    value: delivery[name] ?? '',
    onChange: ({ currentTarget: { value } }: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) =>
      onDelivery({ ...delivery, [name]: value }),
  });
  return (
    <form
      onSubmit={(event) => {
        event.preventDefault();
        onOrder({ ...delivery, ship_phone, items });
      }}
    >
      <Stack>
        {catalog.error && (
          <FailureAlert error="Catalog could not be loaded — try again." onRetry={catalog.refetch} />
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
          <Button disabled={!products?.length} onClick={() => setLines([...lines, emptyLine()])}>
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
          onBlur={() => ship_phone || onDelivery({ ...delivery, ship_phone: undefined })}
        />
        <Textarea
          label="Address"
          autosize
          minRows={2}
          autoComplete="street-address"
          {...field('ship_address')}
        />
        <TextInput label="District" autoComplete="address-level2" {...field('ship_district')} />
        <FailureAlert error={order.error} />
        <Group justify="end">
          <Button type="submit" variant="filled" loading={order.isPending} disabled={items.length === 0}>
            Place order
          </Button>
        </Group>
      </Stack>
    </form>
  );
}
