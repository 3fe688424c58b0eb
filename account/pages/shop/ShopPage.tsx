import { Center, SimpleGrid, Stack, Text, Title } from '@mantine/core';
import IconShoppingBag from '@tabler/icons-react/icons/IconShoppingBag';
import { listShopProducts } from '../../api/shop';
import { useTexts } from '../../frame/i18n';
import { BackLink } from '../../shared/BackLink';
import { LoadState } from '../../shared/LoadState';
import { CATALOGUE_CATEGORIES } from '../../shared/products/builtInProducts';
import { useLoaded } from '../../shared/useLoaded';
import { ShopProductCard } from './ShopProductCard';

/** The platform's own products, by category. */
export default function ShopPage() {
  const t = useTexts();
  const products = useLoaded(listShopProducts);
  return (
    <Stack>
      <BackLink to="/">{t('accountHome.backToProducts')}</BackLink>
      <Title order={1}>{t('shop.title')}</Title>
      <LoadState of={products} />
      {products.data?.length === 0 && (
        <Center p="xl">
          <Stack align="center" gap={4}>
            <IconShoppingBag size={32} stroke={1.4} />
            <Text fw={600}>{t('shop.empty')}</Text>
            <Text c="dimmed">{t('shop.emptyHint')}</Text>
          </Stack>
        </Center>
      )}
      {CATALOGUE_CATEGORIES.map((category) => {
        const found = products.data?.filter((product) => product.category === category) ?? [];
        return (
          found.length > 0 && (
            <section key={category}>
              <Title order={2} size="h4" mb="sm">
                {t(`shop.cat.${category}`)}
              </Title>
              <SimpleGrid cols={{ base: 1, xs: 2, md: 3 }}>
                {found.map((product) => (
                  <ShopProductCard key={product.id} product={product} />
                ))}
              </SimpleGrid>
            </section>
          )
        );
      })}
    </Stack>
  );
}
