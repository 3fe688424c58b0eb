import { Select } from '@mantine/core';
import { useDebouncedValue } from '@mantine/hooks';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { SearchedList } from '../../../../common/office/choices/SearchedList';
import { formatVariantLabel, type PickerProduct, stockQueries } from '../../../api/stock/inventory';
import { StockFailure } from './StockFailure';
import classes from './shared.module.css';
import { useInventoryText } from './useInventoryText';

export interface PickedItem {
  productId: number;
  /** 0 for none. */
  variantId: number;
  /** HNY-SUN · HNY-SUN-500G */
  label: string;
}

interface InventoryProductPickerProps {
  /** What it begins with. It is empty again once this is, where the next goods follow those that were booked. */
  picked?: PickedItem | null;
  /** Null while the choice is incomplete. */
  onPick: (item: PickedItem | null) => void;
  /** Without it a product is picked as a whole. */
  withVariant?: boolean;
  /** Of a line that was just added. */
  autoFocus?: boolean;
  /** For a filter. */
  actsAtOnce?: boolean;
}

const TYPING_PAUSE = 300;

/**
 * Finds a product, and one of its variants where it has any. It keeps its own choice, also while that is incomplete.
 */
export function InventoryProductPicker({
  picked,
  onPick,
  withVariant = true,
  autoFocus = false,
  actsAtOnce = false,
}: InventoryProductPickerProps) {
  const { t } = useTranslation();
  const { name } = useInventoryText();
  const [typed, setTyped] = useState('');
  const [text] = useDebouncedValue(typed, TYPING_PAUSE);
  const [product, setProduct] = useState<PickerProduct | null>(
    picked ? { id: picked.productId, sku: picked.label, name_bn: '', name_en: '', variants: [] } : null,
  );
  const [variantId, setVariantId] = useState<string | null>(null);
  const [told, setTold] = useState(picked);
  if (picked === null && told) {
    setTold(null);
    setProduct(null);
    setVariantId(null);
  }
  const found = useQuery({ ...stockQueries.products(text.trim()), placeholderData: keepPreviousData });
  const isAnswered = typed === text && found.isSuccess && !found.isPlaceholderData;

  const nameOf = (one: PickerProduct) =>
    [one.sku, name(one.name_bn, one.name_en)].filter(Boolean).join(' · ');
  function report(chosen: PickerProduct | undefined, variant: string | null) {
    const one = chosen?.variants.find(({ id }) => String(id) === variant);
    const isWhole = chosen && (one || !withVariant || chosen.variants.length === 0);
    const item = isWhole
      ? {
          productId: chosen.id,
          variantId: one?.id ?? 0,
          label: one ? `${chosen.sku} · ${one.sku}` : chosen.sku,
        }
      : null;
    setTold(item);
    onPick(item);
  }

  return (
    <>
      <div data-ends-level className={classes.pair}>
        <SearchedList
          label={t('inventory.picker.product')}
          placeholder={t('inventory.picker.search')}
          nothingFoundMessage={found.isSuccess ? t('inventory.picker.none') : undefined}
          data-autofocus={autoFocus || undefined}
          autoFocus={autoFocus}
          actsAtOnce={actsAtOnce}
          clearable={actsAtOnce}
          // The service searches in more than these labels.
          isFound={isAnswered}
          loading={found.isPending || (typed !== '' && !isAnswered)}
          onSearch={setTyped}
          data={(found.data ?? []).map((one) => ({ value: one.id, label: nameOf(one) }))}
          chosen={product && { value: product.id, label: nameOf(product) }}
          value={product?.id ?? null}
          onChange={(id) => {
            const chosen = found.data?.find((one) => one.id === id);
            setProduct(chosen ?? null);
            setVariantId(null);
            report(chosen, null);
          }}
        />
        {withVariant && product && product.variants.length > 0 && (
          <Select
            label={t('inventory.picker.variant')}
            allowDeselect={false}
            data={product.variants.map(({ id, sku, attrs }) => ({
              value: String(id),
              label: formatVariantLabel(attrs, sku),
            }))}
            // Its form leads here as long as the choice is incomplete.
            data-unread={variantId === null || undefined}
            value={variantId}
            onChange={(id) => {
              setVariantId(id);
              report(product, id);
            }}
          />
        )}
      </div>
      <StockFailure error={found.data ? null : found.error} onRetry={found.refetch} />
    </>
  );
}
