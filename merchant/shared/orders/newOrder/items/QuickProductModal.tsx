import { Button, Group, Modal, Stack, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { failureText } from '../../../../../common/failures/failureText';
import { useChange } from '../../../../../common/office/calls/useChange';
import { NumberField } from '../../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { type Product, quickProduct } from '../../../../api/stock/products';

interface QuickProductFormProps {
  initialName: string;
  onClose: () => void;
  onCreated: (product: Product) => void;
}

/** Adds a missing product to the catalogue from within an order form. */
export function QuickProductModal({ opened, ...form }: QuickProductFormProps & { opened: boolean }) {
  const { t } = useTranslation();
  return (
    <Modal opened={opened} onClose={form.onClose} size={420} title={t('orders.quickProduct.title')}>
      <QuickProductForm {...form} />
    </Modal>
  );
}

/** A unique SKU for products that were entered without one. */
const automaticSku = () => `AUTO-${Date.now().toString(36).toUpperCase()}`;

function QuickProductForm({ initialName, onClose, onCreated }: QuickProductFormProps) {
  const { t } = useTranslation();
  const [name, setName] = useState(initialName);
  const [price, setPrice] = useState('');
  const [sku, setSku] = useState('');

  const [ownSku] = useState(automaticSku);

  const { press, isPending, error } = useChange(quickProduct, {
    isForm: true,
    onDone(product) {
      showSuccessToast(t('orders.quickProduct.created'));
      onCreated(product);
      onClose();
    },
  });

  function submit(event: FormEvent) {
    event.preventDefault();
    if (!name.trim()) return;
    press({
      sku: sku.trim() || ownSku,
      name_bn: name.trim(),
      sell_price: price || '0',
      status: 'published',
    });
  }

  return (
    <form onSubmit={submit}>
      <Stack gap="sm">
        <TextInput
          required
          data-autofocus
          autoComplete="off"
          label={t('orders.quickProduct.name')}
          value={name}
          onChange={(event) => setName(event.currentTarget.value)}
        />
        <NumberField label={t('orders.quickProduct.sellPrice')} value={price} onChange={setPrice} />
        <TextInput
          autoComplete="off"
          label={t('orders.quickProduct.sku')}
          placeholder={t('orders.quickProduct.skuPlaceholder')}
          value={sku}
          onChange={(event) => setSku(event.currentTarget.value)}
        />
        <FailureAlert error={error && failureText(error, t('orders.quickProduct.createError'))} />
        <Group justify="flex-end" gap="xs" mt="xs">
          <Button disabled={isPending} onClick={onClose}>
            {t('common.cancel')}
          </Button>
          <Button type="submit" variant="filled" loading={isPending} disabled={!name.trim()}>
            {t('orders.quickProduct.create')}
          </Button>
        </Group>
      </Stack>
    </form>
  );
}
