import { Box, Select } from '@mantine/core';
import { useDebouncedValue } from '@mantine/hooks';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { type FocusEvent, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { SearchedList } from '../../../../common/office/choices/SearchedList';
import { formatVariantLabel, stockQueries } from '../../../api/stock/inventory';
import { StockFailure } from './StockFailure';
import classes from './shared.module.css';
import { type Goods, goodsIn, isWhole, itemOf, type PickedItem, useMeantGoods } from './typedGoods';
import { useInventoryText } from './useInventoryText';

interface InventoryProductPickerProps {
  /** Where it may become another one by itself, such as that of the next record. */
  picked?: PickedItem | null;
  /** Null while the choice is incomplete. */
  onPick: (item: PickedItem | null) => void;
  /**
   * Whoever sends it looks for what was typed: so it is picked as soon as the field is left, whether it has been found or
   * not.
   */
  takesTyped?: boolean;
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
  takesTyped = false,
  withVariant = true,
  autoFocus = false,
  actsAtOnce = false,
}: InventoryProductPickerProps) {
  const { t } = useTranslation();
  const { name, err } = useInventoryText();
  const [typed, setTyped] = useState('');
  const [text] = useDebouncedValue(typed, TYPING_PAUSE);
  /** What is typed and not taken, also within the event that takes it. */
  const untaken = useRef('');
  /** Another one is another field, which has nothing left to look for: the next key may come at once. */
  const [round, setRound] = useState(0);
  /** What was chosen here; what the record has brought is known by its label only. */
  const [chosen, setChosen] = useState<Goods | null>(null);
  const [variantId, setVariantId] = useState<string | null>(null);
  const [item, setItem] = useState(picked);
  if (picked !== undefined && picked !== item) {
    setItem(picked);
    setChosen(null);
    setVariantId(null);
  }
  const found = useQuery({ ...stockQueries.products(text.trim()), placeholderData: keepPreviousData });
  const isAnswered = typed === text && found.isSuccess && !found.isPlaceholderData;
  const meant = useMeantGoods(chosen ? null : item);
  const goods = chosen ?? (meant?.length === 1 ? meant[0] : undefined);

  const choiceOf = ({ product, variant }: Goods) => ({
    value: variant?.sku ?? product.id,
    label: [(variant ?? product).sku, name(product.name_bn, product.name_en)].filter(Boolean).join(' · '),
  });
  const ofRecord = item && { value: (!item.variantId && item.productId) || item.label, label: item.label };
  const shown = goods ? choiceOf(goods) : ofRecord;
  const offered = goodsIn(found.data ?? [], withVariant ? typed : '');

  const failure = found.data ? null : found.error;
  function adviceOf(many: number | undefined) {
    if (many === 0) return t('inventory.picker.none');
    if (many && many > 1) return t('inventory.errors.codeAmbiguous');
    // A button to try again would stand between the fields, in the way of whoever types on.
    return takesTyped && failure && err(failure);
  }

  function search(now: string) {
    untaken.current = now;
    setTyped(now);
  }

  function pick(next: PickedItem | null) {
    setItem(next);
    onPick(next);
  }

  function choose(next: Goods) {
    setChosen(next);
    if (!withVariant || isWhole(next)) pick(itemOf(next));
    else pick(takesTyped ? { productId: 0, variantId: 0, label: next.product.sku } : null);
  }

  function leave({ target }: FocusEvent) {
    // Whoever looks into another window goes on typing afterwards.
    if (!takesTyped || untaken.current === '' || target === document.activeElement) return;
    setChosen(null);
    setVariantId(null);
    pick({ productId: 0, variantId: 0, label: untaken.current.trim() });
    search('');
    setRound(round + 1);
  }

  return (
    <>
      <Box data-ends-level className={classes.pair} onBlur={leave}>
        <SearchedList
          key={round}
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
          onSearch={search}
          data={offered.map(choiceOf)}
          chosen={shown}
          value={shown?.value ?? null}
          error={adviceOf(meant?.length)}
          onChange={(value) => {
            const next = offered.find((one) => choiceOf(one).value === value);
            setVariantId(null);
            if (next) choose(next);
            else {
              setChosen(null);
              pick(null);
            }
          }}
        />
        {/* Gone while another product is typed, or Tab would lead into it as it goes. */}
        {withVariant && typed === '' && goods && !isWhole(goods) && (
          <Select
            label={t('inventory.picker.variant')}
            allowDeselect={false}
            data={goods.product.variants.map(({ id, sku, attrs }) => ({
              value: String(id),
              label: formatVariantLabel(attrs, sku),
            }))}
            // Its form leads here as long as the choice is incomplete, and one record after the other waits with this reason.
            data-unread={variantId === null ? 'kept' : undefined}
            error={takesTyped && variantId === null && t('inventory.errors.chooseVariant')}
            value={variantId}
            onChange={(id) => {
              setChosen(goods);
              setVariantId(id);
              const { product } = goods;
              pick(itemOf({ product, variant: product.variants.find((one) => String(one.id) === id) }));
            }}
          />
        )}
      </Box>
      {!takesTyped && <StockFailure error={failure} onRetry={found.refetch} />}
    </>
  );
}
