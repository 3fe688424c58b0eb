import { useQuery } from '@tanstack/react-query';
import { useChange } from '../../../../common/office/calls/useChange';
import { ProductVisibilityCard as Card } from '../../../../common/office/ProductVisibilityCard';
import {
  LINKABLE_PRODUCTS,
  type LinkSuggestions,
  linkSuggestionsQuery,
  productVisibilityChange,
} from '../../../api/account';

export function ProductVisibilityCard() {
  const { data, isPending } = useQuery(linkSuggestionsQuery());
  const change = useChange(productVisibilityChange);
  return <Card isPending={isPending} products={data && offeredProducts(data)} change={change} />;
}

function offeredProducts({ customer, modules = [], hidden_products = [] }: LinkSuggestions) {
  const products = LINKABLE_PRODUCTS.filter(
    ({ code }) => code !== 'customer' || customer?.linked || customer?.suggestion,
  );
  const visibleModules = modules.filter(({ linked, suggestion }) => linked || suggestion);
  return [
    ...products,
    ...visibleModules.map(({ code, display_name }) => ({ code: `module:${code}`, name: display_name })),
  ].map((product) => ({ ...product, isHidden: hidden_products.includes(product.code) }));
}
