import { useQuery } from '@tanstack/react-query';
import { ExplainedError } from '../../../../common/failures/failureText';
import { type PickerProduct, stockQueries } from '../../../api/stock/inventory';

export interface PickedItem {
  /** 0 until the typed text, which is the label, is looked up. */
  productId: number;
  /** 0 for none. */
  variantId: number;
  /** HNY-SUN · HNY-SUN-500G */
  label: string;
}

/** A product, and the variant whose code was typed. */
export interface CodeMatch {
  product: PickerProduct;
  variant?: PickerProduct['variants'][number] | undefined;
}

const hasCode =
  (typed: string) =>
  ({ sku }: { sku: string }) =>
    sku.toLowerCase() === typed.trim().toLowerCase();

export const toCodeMatches = (found: readonly PickerProduct[], typed: string): CodeMatch[] =>
  found.map((product) => ({ product, variant: product.variants.find(hasCode(typed)) }));

/** Matches for a typed code: variants with exactly this code, else such products, else all results. */
export function findCodeMatches(found: readonly PickerProduct[], typed: string): CodeMatch[] {
  const all = toCodeMatches(found, typed);
  const byVariantCode = all.filter(({ variant }) => variant);
  const byProductCode = all.filter(({ product }) => hasCode(typed)(product));
  return [byVariantCode, byProductCode].find(({ length }) => length > 0) ?? all;
}

/** The only match for a typed code. Otherwise throws one of the service's own messages, as these are translated. */
export function findItemByCode(found: readonly PickerProduct[], typed: string): PickedItem {
  const [match, ...others] = findCodeMatches(found, typed);
  if (!match) throw new ExplainedError('no item with this code');
  if (others.length > 0) throw new ExplainedError('more than one item has this code');
  if (!hasRequiredVariant(match)) throw new ExplainedError('this product has variants - choose one');
  return toPickedItem(match);
}

export const hasRequiredVariant = ({ product, variant }: CodeMatch) =>
  variant !== undefined || product.variants.length === 0;

export const toPickedItem = ({ product, variant }: CodeMatch): PickedItem => ({
  productId: product.id,
  variantId: variant?.id ?? 0,
  label: variant ? `${product.sku} · ${variant.sku}` : product.sku,
});

/** The matches for an item that was typed and not selected. Undefined until loaded. */
export function useCodeMatches(item: PickedItem | null | undefined): CodeMatch[] | undefined {
  const typed = item?.productId === 0 ? item.label : '';
  const found = useQuery({ ...stockQueries.products(typed), enabled: typed !== '' });
  return typed && found.data ? findCodeMatches(found.data, typed) : undefined;
}
