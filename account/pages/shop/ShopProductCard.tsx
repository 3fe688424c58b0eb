import { Button, Card, Group, Image, Stack, Text, ThemeIcon } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { Link } from 'react-router';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { formatShopPrice, type ShopProduct } from '../../api/shop';
import { absoluteAssetUrl } from '../../frame/client';
import { useTexts } from '../../frame/i18n';
import { moduleIcon } from '../../shared/products/moduleIcons';
import { useActions } from '../../shared/useActions';
import { useCart } from './CartContext';

export function ShopProductCard({ product }: { product: ShopProduct }) {
  const t = useTexts();
  const { add } = useCart();
  const { busy, failure, run } = useActions();
  const { name, accent_color: color, image_url, kind } = product;
  const accent = `var(--mantine-color-${color}-6)`;
  const Icon = moduleIcon(product.icon_key);
  const quickAdd = () =>
    run('add', async (once) => {
      await add({ productId: product.id, variantId: null, qty: 1, line: { name, variant_name: '' } }, once);
      notifications.show({ color: 'green', message: t('shop.addedToCart', { name }) });
    });
  return (
    <Card
      withBorder
      style={{
        borderColor: `color-mix(in srgb, ${accent} 35%, var(--surface))`,
        backgroundImage: `linear-gradient(color-mix(in srgb, ${accent} 9%, transparent), transparent 64px)`,
      }}
    >
      <Group justify="space-between" wrap="nowrap" align="start">
        {image_url ? (
          <Image src={absoluteAssetUrl(image_url)} alt={name} w={54} h={54} radius="md" />
        ) : (
          <ThemeIcon size={54} radius="md" variant="light" color={color}>
            <Icon size={28} stroke={1.5} />
          </ThemeIcon>
        )}
        <Text fw={600} c={`var(--mantine-color-${color}-light-color)`}>
          {formatShopPrice(product)}
        </Text>
      </Group>
      <Text fw={600} mt="sm">
        {name}
      </Text>
      <Text size="sm" c="dimmed" lineClamp={2} mih="2.9em">
        {product.short_description}
      </Text>
      <Stack mt="md" gap="xs">
        <Group grow gap="xs">
          <Button
            px="xs"
            variant="light"
            color={color}
            disabled={kind === 'variable'}
            loading={busy !== null}
            onClick={quickAdd}
          >
            {t('shop.addToCart')}
          </Button>
          <Button
            component={Link}
            to={`/shop/${encodeURIComponent(product.slug)}`}
            variant="light"
            color={color}
          >
            {t('shop.orderNow')}
          </Button>
        </Group>
        <FailureAlert error={failure} />
      </Stack>
    </Card>
  );
}
