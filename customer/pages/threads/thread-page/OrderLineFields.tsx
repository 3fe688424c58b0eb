import { Button, Group, NumberInput, type OptionsFilter, Select, Text } from '@mantine/core';
import { useState } from 'react';
import type { OrderLine } from './orderLines';

interface ProductChoice {
  value: string;
  label: string;
  /** Name in the other language, by which it can be found as well. */
  otherName: string;
  price: string;
}

interface OrderLineFieldsProps {
  line: OrderLine;
  /** Undefined until loaded. */
  products: ProductChoice[] | undefined;
  loading: boolean;
  onChange(line: OrderLine): void;
  /** Null if it is the only line. */
  onRemove: (() => void) | null;
}

/** Normalises for comparison: some keyboards type a Bengali letter as one code point, others as two. */
const normalizeName = (text: string) => text.normalize('NFC').toLowerCase();

const findByEitherName: OptionsFilter = ({ options, search }) =>
  (options as ProductChoice[]).filter(({ label, otherName }) =>
    normalizeName(`${label} ${otherName}`).includes(normalizeName(search.trim())),
  );

export function OrderLineFields({ line, products, loading, onChange, onRemove }: OrderLineFieldsProps) {
  const [wasSearched, setSearched] = useState(false);
  const chosen = products?.find(({ value }) => value === line.product);
  /** Whether the text was typed or emptied, but no product chosen since. */
  const isOnlyTyped = ({ value }: HTMLInputElement) => value !== (chosen?.label ?? '');
  return (
    <Group gap="xs" justify="end">
      <Select
        data-autofocus
        openOnFocus={false}
        flex="1 1 200px"
        miw={{ base: '100%', sm: 200 }}
        searchable
        selectFirstOptionOnChange
        allowDeselect={false}
        aria-label="Product"
        placeholder={loading ? 'Loading products…' : 'Product'}
        nothingFoundMessage={products && 'No products found'}
        data={products}
        filter={findByEitherName}
        value={line.product}
        onChange={(product) => onChange({ ...line, product })}
        // On blur such a text is cleared, with the product that it was to replace. The order can't be placed then without
        // a new choice, unless the field was emptied.
        required={wasSearched}
        onBlur={({ currentTarget }) => {
          setSearched(currentTarget.value !== '' && isOnlyTyped(currentTarget));
          if (isOnlyTyped(currentTarget)) onChange({ ...line, product: null });
        }}
        onKeyDown={(event) => {
          // Enter only chooses from the list: it would place the order without this product.
          const isOpen = event.currentTarget.getAttribute('aria-expanded') === 'true';
          if (event.key === 'Enter' && (isOpen || isOnlyTyped(event.currentTarget))) event.preventDefault();
        }}
      />
      {/* On phones a long name hides the price in the field. */}
      <Text flex={1} c="dimmed" hiddenFrom="sm">
        {chosen?.price}
      </Text>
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
}
