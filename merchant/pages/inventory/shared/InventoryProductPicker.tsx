import { Box, Select } from '@mantine/core';
import { useDebouncedValue } from '@mantine/hooks';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { type FocusEvent, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { SearchSelect } from '../../../../common/office/choices/SearchSelect';
import { formatVariantLabel, stockQueries } from '../../../api/stock/inventory';
import {
  type CodeMatch,
  hasRequiredVariant,
  type PickedItem,
  toCodeMatches,
  toPickedItem,
  useCodeMatches,
} from './codeMatches';
import { StockFailure } from './StockFailure';
import classes from './shared.module.css';
import { useInventoryText } from './useInventoryText';

interface InventoryProductPickerProps {
  /** For a controlled field, such as one that shows the item of the next record. */
  picked?: PickedItem | null;
  /** Null while the choice is incomplete. */
  onPick: (item: PickedItem | null) => void;
  /** Picks the typed text on blur, whether it was found or not. It is looked up when the form is submitted. */
  takesTyped?: boolean;
  /** If false, products are picked without a variant. */
  withVariant?: boolean;
  /** For newly added lines. */
  autoFocus?: boolean;
  /** For filters: only Enter or a click selects an item. */
  actsAtOnce?: boolean;
}

const TYPING_PAUSE = 300;

/** Searches for a product and its variant, if it has any. Keeps an incomplete choice in its own state. */
export function InventoryProductPicker({
  picked,
  onPick,
  takesTyped = false,
  withVariant = true,
  autoFocus = false,
  actsAtOnce = false,
}: InventoryProductPickerProps) {
  const { t } = useTranslation();
  const { name, errorText } = useInventoryText();
  const [typed, setTyped] = useState('');
  const [text] = useDebouncedValue(typed, TYPING_PAUSE);
  /** Typed text that is not picked yet. A ref, as it is also read within the event that picks it. */
  const unmatchedText = useRef('');
  /** Remounts the search field after its text is picked, so that the next key isn't mixed with a pending search. */
  const [resetKey, setResetKey] = useState(0);
  /** The product selected here. Of an item from the record, only the label is known. */
  const [chosen, setChosen] = useState<CodeMatch | null>(null);
  const [variantId, setVariantId] = useState<string | null>(null);
  const [item, setItem] = useState(picked);
  if (picked !== undefined && picked !== item) {
    setItem(picked);
    setChosen(null);
    setVariantId(null);
  }
  const found = useQuery({ ...stockQueries.products(text.trim()), placeholderData: keepPreviousData });
  const isAnswered = typed === text && found.isSuccess && !found.isPlaceholderData;
  const typedMatches = useCodeMatches(chosen ? null : item);
  const selected = chosen ?? (typedMatches?.length === 1 ? typedMatches[0] : undefined);

  const toChoice = ({ product, variant }: CodeMatch) => ({
    value: variant?.sku ?? product.id,
    label: [(variant ?? product).sku, name(product.name_bn, product.name_en)].filter(Boolean).join(' · '),
  });
  const recordChoice = item && {
    value: (!item.variantId && item.productId) || item.label,
    label: item.label,
  };
  const shown = selected ? toChoice(selected) : recordChoice;
  const matches = toCodeMatches(found.data ?? [], withVariant ? typed : '');

  const failure = found.data ? null : found.error;
  function hintFor(matchCount: number | undefined) {
    if (matchCount === 0) return t('inventory.picker.none');
    if (matchCount && matchCount > 1) return t('inventory.errors.codeAmbiguous');
    // Only the message: a retry button would get in the way when tabbing to the next field.
    return takesTyped && failure && errorText(failure);
  }

  function search(input: string) {
    unmatchedText.current = input;
    setTyped(input);
  }

  function pick(next: PickedItem | null) {
    setItem(next);
    onPick(next);
  }

  function choose(next: CodeMatch) {
    setChosen(next);
    if (!withVariant || hasRequiredVariant(next)) pick(toPickedItem(next));
    else pick(takesTyped ? { productId: 0, variantId: 0, label: next.product.sku } : null);
  }

  function leave({ target }: FocusEvent) {
    // Not if the whole window loses the focus, as the user may continue typing afterwards.
    if (!takesTyped || unmatchedText.current === '' || target === document.activeElement) return;
    setChosen(null);
    setVariantId(null);
    pick({ productId: 0, variantId: 0, label: unmatchedText.current.trim() });
    search('');
    setResetKey(resetKey + 1);
  }

  return (
    <>
      <Box data-ends-level className={classes.pair} onBlur={leave}>
        <SearchSelect
          key={resetKey}
          label={t('inventory.picker.product')}
          placeholder={t('inventory.picker.search')}
          nothingFoundMessage={found.isSuccess ? t('inventory.picker.none') : undefined}
          data-autofocus={autoFocus || undefined}
          autoFocus={autoFocus}
          actsAtOnce={actsAtOnce}
          clearable={actsAtOnce}
          // Not filtered by label, as the service also searches other fields.
          isFound={isAnswered}
          loading={found.isPending || (typed !== '' && !isAnswered)}
          onSearch={search}
          data={matches.map(toChoice)}
          chosen={shown}
          value={shown?.value ?? null}
          error={hintFor(typedMatches?.length)}
          onChange={(value) => {
            const next = matches.find((one) => toChoice(one).value === value);
            setVariantId(null);
            if (next) choose(next);
            else {
              setChosen(null);
              pick(null);
            }
          }}
        />
        {/* Unmounted while another product is typed, or Tab could lead into it right before it disappears. */}
        {withVariant && typed === '' && selected && !hasRequiredVariant(selected) && (
          <Select
            label={t('inventory.picker.variant')}
            allowDeselect={false}
            data={selected.product.variants.map(({ id, sku, attrs }) => ({
              value: String(id),
              label: formatVariantLabel(attrs, sku),
            }))}
            // The form focuses this field while the choice is incomplete. A queued record waits with this error.
            data-unread={variantId === null ? 'kept' : undefined}
            error={takesTyped && variantId === null && t('inventory.errors.chooseVariant')}
            value={variantId}
            onChange={(id) => {
              setChosen(selected);
              setVariantId(id);
              const { product } = selected;
              pick(toPickedItem({ product, variant: product.variants.find((one) => String(one.id) === id) }));
            }}
          />
        )}
      </Box>
      {!takesTyped && <StockFailure error={failure} onRetry={found.refetch} />}
    </>
  );
}
