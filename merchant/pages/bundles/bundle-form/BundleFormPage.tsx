import { Button, Group, SimpleGrid, Stack, TextInput, Title } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useNavigate, useParams } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { PageCard } from '../../../../common/office/PageCard';
import { type Bundle, bundleChanges, bundleQueries } from '../../../api/stock/bundles';
import { type Product, productQueries } from '../../../api/stock/products';
import { PermissionGate } from '../../../frame/Gates';
import { RowsFailure } from '../../../shared/catalogue/RowsFailure';
import { BundleItemRow } from './BundleItemRow';
import { type BundleValues, bundleOf, emptyRow, type ItemRow, lacksVariant, valuesOf } from './bundleForm';

export default function BundleFormPage() {
  const { t } = useTranslation();
  const { id } = useParams();
  const products = useQuery(productQueries.list());
  return (
    <PermissionGate code="feature.product">
      <Stack className="crm-form">
        <Title order={1}>{t(id ? 'bundles.editTitle' : 'bundles.newTitle')}</Title>
        {id ? (
          <StoredBundle id={Number(id)} />
        ) : (
          <Loaded query={products}>{(all) => <BundleForm products={all} />}</Loaded>
        )}
      </Stack>
    </PermissionGate>
  );
}

function StoredBundle({ id }: { id: number }) {
  const { t } = useTranslation();
  const products = useQuery(productQueries.list());
  const query = useQuery({ ...bundleQueries.detail(id), enabled: Number.isFinite(id) });
  if (!Number.isFinite(id)) return <FailureAlert error={t('bundles.notFound')} />;
  return (
    <Loaded query={[products, query]}>
      {([all, bundle]) => <BundleForm key={bundle.id} products={all} bundle={bundle} />}
    </Loaded>
  );
}

function BundleForm({ products, bundle }: { products: Product[]; bundle?: Bundle }) {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const record = valuesOf(bundle);
  const form = useRecordForm({
    record,
    change: bundleChanges.save,
    input(_, values) {
      const edited = bundleOf(values);
      return bundle ? { id: bundle.id, opened: bundleOf(record), edited } : { edited };
    },
    check: (values) => ({
      name_bn: values.name_bn ? null : t('bundles.validation.required'),
      bundle_price: values.bundle_price ? null : t('bundles.validation.required'),
      items: findItemErrors(values),
    }),
    onSaved: () => void navigate('/bundles'),
  });
  const { items } = form.values;

  function findItemErrors(values: BundleValues) {
    if (values.items.some(lacksVariant)) return t('bundles.validation.variant');
    return bundleOf(values).items.length === 0 ? t('bundles.validation.items') : null;
  }

  const setRow = (key: number, changes: Partial<ItemRow>) =>
    form.set({ items: items.map((row) => (row.key === key ? { ...row, ...changes } : row)) });
  const nextKey = Math.max(...items.map(({ key }) => key)) + 1;

  return (
    <PageCard>
      <FormFrame form={form} isLong cancel="/bundles">
        <SimpleGrid cols={{ base: 1, sm: 2 }}>
          <TextInput withAsterisk dir="auto" label={t('bundles.name')} {...form.field('name_bn')} />
          <NumberField withAsterisk label={t('bundles.bundlePrice')} {...form.field('bundle_price')} />
        </SimpleGrid>
        {items.map((row) => (
          <BundleItemRow
            key={row.key}
            row={row}
            products={products}
            needsVariant={Boolean(form.field('items').error) && lacksVariant(row)}
            onChange={(changes) => setRow(row.key, changes)}
            onRemove={() => form.set({ items: items.filter((one) => one !== row) })}
            canRemove={items.length > 1}
          />
        ))}
        <RowsFailure form={form} name="items" />
        <Group>
          <Button
            leftSection={<IconPlus size={16} stroke={1.6} />}
            onClick={() => form.set({ items: [...items, emptyRow(nextKey)] })}
          >
            {t('bundles.addItem')}
          </Button>
        </Group>
      </FormFrame>
    </PageCard>
  );
}
