import { Button, Group, Modal, Stack, Text, TextInput } from '@mantine/core';
import type { FormEvent } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { NumberField } from '../../../../../common/office/NumberField';
import { findProductAndVariant, unitSellPrice } from '../../../../api/stock/products';
import { QUANTITY_LIMITS } from '../../../../shared/orders/newOrderLine';
import { ProductSelect } from '../../../../shared/orders/products/ProductSelect';
import { useCatalogue, useProducts } from '../../../../shared/orders/products/useProducts';
import type { ItemForm } from './itemForm';

interface ItemDialogProps {
  title: string;
  opened: boolean;
  form: ItemForm;
  onChange: (form: ItemForm) => void;
  withReason?: boolean;
  failure: string | null;
  busy: boolean;
  onClose: () => void;
  onSave: () => void;
}

/** Form to add or swap a line of the order. */
export function ItemDialog({ title, opened, failure, busy, onClose, onSave, ...fields }: ItemDialogProps) {
  const { t } = useTranslation();
  const Fields = fields.withReason ? SwapFields : ItemFields;

  function submit(event: FormEvent) {
    event.preventDefault();
    if (!busy) onSave();
  }

  return (
    <Modal opened={opened} onClose={onClose} size={560} title={title}>
      <Stack component="form" gap="sm" onSubmit={submit}>
        {failure && (
          <Text role="alert" size="sm" c="red">
            {failure}
          </Text>
        )}
        <Fields {...fields} />
        <Group justify="flex-end" gap="xs" mt="xs">
          <Button onClick={onClose}>{t('common.cancel')}</Button>
          <Button type="submit" variant="filled" loading={busy}>
            {t('orders.save')}
          </Button>
        </Group>
      </Stack>
    </Modal>
  );
}

type ItemFieldsProps = Pick<ItemDialogProps, 'form' | 'onChange' | 'withReason'>;

/** Waits for the products, as the field selects the current product's name when it is focused. */
function SwapFields(fields: ItemFieldsProps) {
  const { t } = useTranslation();
  return (
    <Loaded query={useProducts()} failedTitle={t('orders.productsLoadError')}>
      {() => <ItemFields {...fields} />}
    </Loaded>
  );
}

function ItemFields({ form, onChange, withReason }: ItemFieldsProps) {
  const { t } = useTranslation();
  const catalogue = useCatalogue();

  function chooseProduct(value: string | null) {
    const { product, variant } = findProductAndVariant(catalogue.products, value);
    const unitPrice = product ? String(Number(unitSellPrice(product, variant?.id))) : '';
    onChange({ ...form, product: value, unitPrice });
  }

  return (
    <>
      <FailureAlert title={t('orders.productsLoadError')} error={catalogue.error} onRetry={catalogue.retry} />
      <ProductSelect
        data-autofocus
        label={t('orders.product')}
        catalogue={catalogue}
        value={form.product}
        onChange={chooseProduct}
      />
      <Group gap="sm" grow>
        <NumberField
          label={t('orders.qty')}
          {...QUANTITY_LIMITS}
          value={form.qty}
          onChange={(qty) => onChange({ ...form, qty })}
          onBlur={() => form.qty || onChange({ ...form, qty: '1' })}
        />
        <NumberField
          label={t('orders.unitPrice')}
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
