import { Card, Center, Image, Stack, Text, Title } from '@mantine/core';
import IconShoppingBag from '@tabler/icons-react/icons/IconShoppingBag';
import { useCallback } from 'react';
import { useParams } from 'react-router';
import { getShopProduct } from '../../api/shop';
import { ApiError, absoluteAssetUrl } from '../../frame/client';
import { useTexts } from '../../frame/i18n';
import { BackLink } from '../../shared/BackLink';
import { LoadState } from '../../shared/LoadState';
import { useLoaded } from '../../shared/useLoaded';
import { OrderForm } from './OrderForm';

const PICTURE_HEIGHT = { base: 200, md: 300 };

export default function ShopProductPage() {
  const t = useTexts();
  const { slug = '' } = useParams();
  return (
    <Stack maw={760}>
      <BackLink to="/shop">{t('shop.backToShop')}</BackLink>
      <Product key={slug} slug={slug} />
    </Stack>
  );
}

function Product({ slug }: { slug: string }) {
  const t = useTexts();
  const loaded = useLoaded(useCallback(() => getShopProduct(slug), [slug]));
  const { data: product, error } = loaded;
  if (error instanceof ApiError && error.status === 404) {
    return (
      <Card withBorder>
        <Text c="dimmed">{t('shop.notFound')}</Text>
      </Card>
    );
  }
  if (!product) return <LoadState of={loaded} />;
  const { name, image_url, short_description, long_description } = product;
  return (
    <Card withBorder>
      <Card.Section mb="md">
        {image_url ? (
          <Image src={absoluteAssetUrl(image_url)} alt={name} h={PICTURE_HEIGHT} />
        ) : (
          <Center h={PICTURE_HEIGHT} bg="var(--mantine-color-default-hover)">
            <IconShoppingBag size={48} stroke={1.2} />
          </Center>
        )}
      </Card.Section>
      <Title order={1}>{name}</Title>
      <Text c="dimmed">{short_description}</Text>
      <Text mt="sm" style={{ whiteSpace: 'pre-line' }}>
        {long_description}
      </Text>
      <OrderForm product={product} />
    </Card>
  );
}
