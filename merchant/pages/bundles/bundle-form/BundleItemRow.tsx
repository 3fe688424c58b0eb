import { Button } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { SearchSelect } from '../../../../common/office/choices/SearchSelect';
import { NumberField } from '../../../../common/office/NumberField';
import { type Product, productQueries } from '../../../api/stock/products';
import { CatalogueSelect } from '../../../shared/catalogue/CatalogueSelect';
import type { ItemRow } from './bundleForm';
import classes from './bundleItem.module.css';

interface BundleItemRowProps {
  row: ItemRow;
  products: readonly Product[];
  /** Whether the form was submitted without a variant in this row. */
  needsVariant: boolean;
  onChange: (changes: Partial<ItemRow>) => void;
  onRemove: () => void;
  canRemove: boolean;
}

export function BundleItemRow({
  row,
  products,
  needsVariant,
  onChange,
  onRemove,
  canRemove,
}: BundleItemRowProps) {
  const { t } = useTranslation();
  const { product_id, variant_id, qty } = row;
  const product = useQuery({ ...productQueries.detail(product_id ?? 0), enabled: product_id !== null });
  const variants = product.data?.variants ?? [];

  return (
    <div data-ends-level className={classes.row}>
      <CatalogueSelect
        className={classes.wide}
        label={t('bundles.product')}
        // Focuses newly added rows.
        autoFocus={row.key > 0 && product_id === null}
        products={products}
        describe={({ name_bn, sku }) => `${name_bn} (${sku})`}
        value={product_id}
        onChange={(chosen) => onChange({ product_id: chosen, variant_id: null })}
      />
      <SearchSelect
        className={classes.wide}
        label={t('bundles.variant')}
        disabled={product_id === null}
        loading={product.isLoading}
        error={needsVariant}
        data={variants.map(({ id, sku, sell_price }) => ({
          value: String(id),
          label: `${sku} — ${sell_price ?? t('bundles.noPrice')}`,
        }))}
        nothingFoundMessage={product.isSuccess && variants.length === 0 && t('products.noVariants')}
        value={variant_id === null ? null : String(variant_id)}
        onChange={(chosen) => onChange({ variant_id: chosen === null ? null : Number(chosen) })}
      />
      <NumberField
        className={classes.quantity}
        label={t('bundles.qty')}
        min={1}
        decimals={3}
        value={qty}
        onChange={(text) => onChange({ qty: text })}
        onBlur={() => Number(qty) === 0 && onChange({ qty: '1' })}
      />
      {canRemove && (
        <Button variant="subtle" color="red" onClick={onRemove}>
          {t('common.remove')}
        </Button>
      )}
      {product.isError && (
        <div className={classes.failure}>
          <FailureAlert error={product.error} onRetry={product.refetch} />
        </div>
      )}
    </div>
  );
}
