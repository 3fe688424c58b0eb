import { Select, SimpleGrid, Stack, Text, TextInput, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useNavigate, useParams } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { Ltr } from '../../../../common/office/Ltr';
import { NumberField } from '../../../../common/office/NumberField';
import { PageCard } from '../../../../common/office/PageCard';
import {
  EMPTY_PRODUCT_FORM,
  marginPercent,
  PRODUCT_STATUS_OPTIONS,
  type Product,
  productChanges,
  productQueries,
  productValues,
} from '../../../api/stock/products';
import { PermissionGate } from '../../../frame/Gates';

export default function ProductFormPage() {
  const { t } = useTranslation();
  const { id } = useParams();
  return (
    <PermissionGate code="feature.product">
      <Stack className="crm-form">
        <Title order={1}>{t(id ? 'products.edit' : 'products.new')}</Title>
        {id ? <StoredProduct id={Number(id)} /> : <ProductForm />}
      </Stack>
    </PermissionGate>
  );
}

function StoredProduct({ id }: { id: number }) {
  const { t } = useTranslation();
  const query = useQuery({ ...productQueries.detail(id), enabled: Number.isFinite(id) });
  if (!Number.isFinite(id)) return <FailureAlert error={t('products.notFound')} />;
  return <Loaded query={query}>{(product) => <ProductForm key={product.id} product={product} />}</Loaded>;
}

function ProductForm({ product }: { product?: Product }) {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const record = product ? productValues(product) : EMPTY_PRODUCT_FORM;
  const form = useRecordForm({
    record,
    change: productChanges.save,
    input: (_, edited) => (product ? { id: product.id, opened: record, edited } : { edited }),
    // Back leads to where the form was opened, not to the form.
    onSaved: ({ id }) => void navigate(`/products/${id}`, { replace: true }),
  });
  const margin = marginPercent(form.values.cost_price, form.values.sell_price);

  return (
    <PageCard>
      <FormFrame
        form={form}
        isLong
        cancel={product ? `/products/${product.id}` : '/products'}
        saveText={t('products.save')}
      >
        <TextInput withAsterisk dir="auto" label={t('products.sku')} {...form.field('sku')} />
        <TextInput withAsterisk dir="auto" label={t('products.nameBn')} {...form.field('name_bn')} />
        <TextInput dir="auto" label={t('products.nameEn')} {...form.field('name_en')} />
        <SimpleGrid cols={2}>
          <TextInput dir="auto" label={t('products.category')} {...form.field('category')} />
          <TextInput dir="auto" label={t('products.brand')} {...form.field('brand')} />
          <NumberField label={t('products.costPrice')} {...form.field('cost_price')} />
          <NumberField label={t('products.sellPrice')} {...form.field('sell_price')} />
        </SimpleGrid>
        {margin && (
          <Text size="sm" c="dimmed">
            {t('products.margin')}: <Ltr>{margin}%</Ltr>
          </Text>
        )}
        <Select
          allowDeselect={false}
          label={t('products.status')}
          data={PRODUCT_STATUS_OPTIONS.map(({ value, labelKey }) => ({ value, label: t(labelKey) }))}
          {...form.field('status')}
        />
        <TextInput
          dir="auto"
          label={t('products.barcode')}
          // The stored barcode is kept unless another one is typed.
          placeholder={product?.barcode ?? undefined}
          {...form.field('barcode')}
        />
      </FormFrame>
    </PageCard>
  );
}
