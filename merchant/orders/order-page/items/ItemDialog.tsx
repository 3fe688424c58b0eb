/*
 * Provides the dialog in which a line of an order is filled in, whether the line is new or
 * replaces another. The form's values belong to the caller: ItemDialog draws the frame, the
 * failure and the buttons, and passes the remaining props to ItemFields, which answers a change
 * with a complete new form. Saving, checking and closing are left to the callbacks.
 */
import { Button, Group, Modal, NumberInput, Select, Stack, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { orderKeys } from '../../../api/orders';
import {
  findProductAndVariant,
  listProducts,
  productThumbnailUrl,
  toProductOptions,
  unitSellPrice,
} from '../../../api/products';
import { ProductThumb } from '../../../shared/cells/ProductThumb';
import { makeProductOptionRenderer } from '../../../shared/orders/makeProductOptionRenderer';
import type { ItemForm } from './itemForm';

interface ItemDialogProps {
  title: string;
  opened: boolean;
  form: ItemForm;
  /**
   * Receives the whole form and not just the field that changed, so a caller can pass its state
   * setter directly.
   */
  onChange: (form: ItemForm) => void;
  /**
   * Adds the field for a reason; without it the form's reason is kept but not shown.
   */
  withReason?: boolean;
  /**
   * Shown inside the dialog, because a message on the page would lie behind the overlay.
   */
  failure: string | null;
  busy: boolean;
  onClose: () => void;
  onSave: () => void;
}

/** Fills in a line of the order. */
export function ItemDialog({ title, opened, failure, busy, onClose, onSave, ...fields }: ItemDialogProps) {
  const { t } = useTranslation();
  return (
    <Modal
      opened={opened}
      onClose={onClose}
      size={560}
      title={title}
      closeButtonProps={{ 'aria-label': t('newUpdate.close') }}
    >
      <Stack gap="sm">
        {failure && (
          <Text role="alert" size="sm" c="red">
            {failure}
          </Text>
        )}
        <ItemFields {...fields} />
        <Group justify="flex-end" gap="xs" mt="xs">
          <Button onClick={onClose}>{t('common.cancel')}</Button>
          <Button variant="filled" loading={busy} onClick={onSave}>
            {t('orders.save')}
          </Button>
        </Group>
      </Stack>
    </Modal>
  );
}

function ItemFields({
  form,
  onChange,
  withReason,
}: Pick<ItemDialogProps, 'form' | 'onChange' | 'withReason'>) {
  const { t } = useTranslation();
  // This component sits inside the Modal, which by default mounts its content when opened, so a
  // closed dialog doesn't ask for the products.
  const { data: products = [] } = useQuery({ queryKey: orderKeys.products(), queryFn: () => listProducts() });
  // The options and their renderer are built from the whole product list, so they are kept until
  // the list changes and not rebuilt with each keystroke in the form.
  const options = useMemo(() => toProductOptions(products), [products]);
  const renderOption = useMemo(() => makeProductOptionRenderer(products), [products]);
  // Needed for the thumbnail alone. Before the products have loaded nothing is found, and the
  // picture is left out.
  const { product: chosen } = findProductAndVariant(products, form.product);

  function chooseProduct(value: string | null) {
    const { product, variant } = findProductAndVariant(products, value);
    // Choosing a product overwrites the unit price, even one typed by hand, with that of the
    // product or its variant. A price of "450.5000" becomes the number 450.5. If no product is
    // found the field is emptied, as 0 would pass for a real price.
    const unitPrice = product ? Number(unitSellPrice(product, variant?.id)) : '';
    // Product and price go out in one change. Two calls in a row would both start from the same
    // old form, and the second would undo the first.
    onChange({ ...form, product: value, unitPrice });
  }

  return (
    <>
      <Select
        searchable
        label={t('orders.product')}
        data={options}
        renderOption={renderOption}
        leftSection={
          chosen && <ProductThumb size={22} src={productThumbnailUrl(chosen)} alt={chosen.name_bn} />
        }
        value={form.product}
        onChange={chooseProduct}
      />
      <Group gap="sm" grow>
        <NumberInput
          label={t('orders.qty')}
          min={1}
          value={form.qty}
          onChange={(qty) => onChange({ ...form, qty })}
        />
        <NumberInput
          label={t('orders.unitPrice')}
          min={0}
          decimalScale={4}
          value={form.unitPrice}
          onChange={(unitPrice) => onChange({ ...form, unitPrice })}
        />
      </Group>
      {withReason && (
        <TextInput
          label={t('orders.reason')}
          value={form.reason}
          onChange={(event) => onChange({ ...form, reason: event.currentTarget.value })}
        />
      )}
    </>
  );
}
