import { Button, Group, NumberInput, Select, Text } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { useState } from 'react';
import { useNavigate } from 'react-router';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { formatAmount, placeOrder, type ShopProduct, singleItemOrder } from '../../api/shop';
import { useTexts } from '../../frame/i18n';
import { useActions } from '../../shared/useActions';
import { useCart } from './CartContext';

export function OrderForm({ product }: { product: ShopProduct }) {
  const t = useTexts();
  const navigate = useNavigate();
  const { add } = useCart();
  const { busy, failure, run } = useActions();
  const { id, name, kind, currency } = product;
  const variants = kind === 'variable' ? product.variants : [];
  const [only, ...others] = variants;
  const [variantId, setVariantId] = useState(only && others.length === 0 ? String(only.id) : null);
  const [qty, setQty] = useState<number | string>(1);
  const variant = variants.find((one) => String(one.id) === variantId);
  const price = variant?.price ?? product.price;
  const isIncomplete = kind === 'variable' && !variant;
  const wholeQty = Math.trunc(Number(qty)) || 1;
  const chosen = {
    productId: id,
    variantId: variant?.id ?? null,
    qty: wholeQty,
    line: { name, variant_name: variant?.name ?? '' },
  };

  const addChosen = () =>
    run('add', async (once) => {
      await add(chosen, once);
      notifications.show({ color: 'green', message: t('shop.addedToCart', { name }) });
    });
  const order = () =>
    run('order', async (once) => {
      const invoice = await once(placeOrder, singleItemOrder(chosen, price));
      notifications.show({ color: 'green', message: t('shop.orderPlaced') });
      void navigate(`/invoices/${invoice.id}`);
    });

  return (
    <>
      {kind === 'variable' && (
        <Select
          required
          mt="md"
          label={t('shop.variant')}
          placeholder={t('shop.chooseVariant')}
          data={variants.map((one) => ({
            value: String(one.id),
            label: `${one.name} — ${formatAmount(one.price, currency)}`,
          }))}
          value={variantId}
          onChange={setVariantId}
        />
      )}
      <Group align="flex-end" my="md">
        <NumberInput
          w={110}
          min={1}
          max={99}
          label={t('shop.quantity')}
          value={qty}
          onChange={setQty}
          onBlur={() => setQty((now) => Math.trunc(Number(now)) || 1)}
        />
        {price && (
          <Text fz={20} fw={600}>
            {formatAmount(price, currency)}
          </Text>
        )}
      </Group>
      <FailureAlert error={failure} />
      <Group grow mt="md">
        <Button
          px="xs"
          disabled={isIncomplete || busy === 'order'}
          loading={busy === 'add'}
          onClick={addChosen}
          data-testid="add-to-cart"
        >
          {t('shop.addToCart')}
        </Button>
        <Button
          px="xs"
          variant="filled"
          disabled={isIncomplete || busy === 'add'}
          loading={busy === 'order'}
          onClick={order}
          data-testid="order-now"
        >
          {t('shop.orderNow')}
        </Button>
      </Group>
    </>
  );
}
