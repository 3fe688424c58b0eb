import { Button, SimpleGrid, Stack } from '@mantine/core';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import IconPencil from '@tabler/icons-react/icons/IconPencil';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link, useParams } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { FactLine } from '../../../../common/office/FactLine';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { marginPercent, type Product, productQueries } from '../../../api/stock/products';
import { resolveMediaUrl } from '../../../frame/client';
import { ShowIfPermitted } from '../../../frame/Gates';
import { ExactFigure } from '../../../shared/catalogue/ExactFigure';
import { ProductStatusBadge } from '../shared/ProductStatusBadge';
import { AddVariantForm } from './AddVariantForm';
import classes from './product.module.css';
import { VariantTable } from './VariantTable';

export default function ProductDetailPage() {
  const { t } = useTranslation();
  const id = Number(useParams().id);
  const query = useQuery({ ...productQueries.detail(id), enabled: Number.isFinite(id) });
  if (!Number.isFinite(id)) return <FailureAlert error={t('products.notFound')} />;
  return <Loaded query={query}>{(product) => <ProductView key={product.id} product={product} />}</Loaded>;
}

function ProductView({ product }: { product: Product }) {
  const { t } = useTranslation();
  const { id, sku, name_bn, images = [], variants = [] } = product;
  return (
    <Stack className="crm-page">
      <PageHead title={<bdi>{name_bn}</bdi>} note={<Ltr>{`#${id} · ${sku}`}</Ltr>}>
        <Button
          component={Link}
          to="/products"
          leftSection={<IconArrowLeft className="crm-arrow" size={16} stroke={1.6} />}
        >
          {t('common.back')}
        </Button>
        <ShowIfPermitted code="feature.product">
          <Button
            component={Link}
            to={`/products/${id}/edit`}
            leftSection={<IconPencil size={16} stroke={1.6} />}
          >
            {t('products.edit')}
          </Button>
        </ShowIfPermitted>
      </PageHead>
      <div className={classes.top} data-pictured={images.length > 0 || undefined}>
        {images.length > 0 && (
          <div className={classes.pictures} data-several={images.length > 1 || undefined}>
            {images.map((image, index) => (
              <img
                key={image}
                src={resolveMediaUrl(image)}
                alt={`${name_bn} ${index + 1}`}
                referrerPolicy="no-referrer"
              />
            ))}
          </div>
        )}
        <PageCard>
          <Facts product={product} />
        </PageCard>
      </div>
      <PageCard title={t('products.variants')}>
        <VariantTable variants={variants} />
      </PageCard>
      <ShowIfPermitted code="feature.product">
        <PageCard title={t('products.addVariant')}>
          <AddVariantForm productId={id} />
        </PageCard>
      </ShowIfPermitted>
    </Stack>
  );
}

function Facts({ product }: { product: Product }) {
  const { t } = useTranslation();
  const margin = marginPercent(product.cost_price, product.sell_price);
  return (
    <SimpleGrid cols={{ base: 1, md: 2 }} spacing="xl" verticalSpacing="xs">
      <Stack gap="xs">
        <FactLine label={t('products.nameEn')}>{product.name_en || '—'}</FactLine>
        <FactLine label={t('products.category')}>{product.category || '—'}</FactLine>
        <FactLine label={t('products.brand')}>{product.brand || '—'}</FactLine>
        <FactLine label={t('products.barcode')}>{product.barcode || '—'}</FactLine>
        <FactLine label={t('products.costPrice')}>
          <ExactFigure value={product.cost_price} />
        </FactLine>
      </Stack>
      <Stack gap="xs">
        <FactLine label={t('products.sellPrice')}>
          <ExactFigure value={product.sell_price} strong />
        </FactLine>
        {margin && (
          <FactLine label={t('products.margin')} color="teal">
            {margin}%
          </FactLine>
        )}
        <FactLine label={t('products.status')}>
          <ProductStatusBadge status={product.status} />
        </FactLine>
        <FactLine label={t('products.active')}>
          {t(product.active ? 'products.activeYes' : 'products.activeNo')}
        </FactLine>
      </Stack>
    </SimpleGrid>
  );
}
