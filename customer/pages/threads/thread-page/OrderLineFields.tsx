import { Button, Group, NumberInput, Select } from '@mantine/core';
import type { OrderLine } from './orderLines';

interface OrderLineFieldsProps {
  line: OrderLine;
  products: { value: string; label: string }[];
  loading: boolean;
  onChange(line: OrderLine): void;
  /** Null for the only line. */
  onRemove: (() => void) | null;
}

export const OrderLineFields = ({ line, products, loading, onChange, onRemove }: OrderLineFieldsProps) => (
  <Group gap="xs" justify="end">
    <Select
      flex="1 1 200px"
      searchable
      aria-label="Product"
      placeholder={loading ? 'Loading products…' : 'Product'}
      data={products}
      value={line.product}
      onChange={(product) => onChange({ ...line, product })}
    />
    <NumberInput
      w={88}
      min={1}
      aria-label="Quantity"
      value={line.quantity}
      onChange={(quantity) => onChange({ ...line, quantity })}
    />
    {onRemove && (
      <Button variant="subtle" color="red" px="xs" onClick={onRemove}>
        Remove
      </Button>
    )}
  </Group>
);
