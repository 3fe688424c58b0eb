import type { TablerIcon } from '@tabler/icons-react';
import type { Category, LinkSuggestions, PriceBadgeKind } from '../../frame/accountRecord';
import type { TextKey } from '../../frame/i18n';
import {
  BUILT_IN_PRODUCTS,
  type BuiltInCode,
  CATALOGUE_CATEGORIES,
} from '../../shared/products/builtInProducts';
import { moduleIcon } from '../../shared/products/moduleIcons';
import { moduleState, type ProductState } from '../../shared/products/moduleState';
import type { ProductTarget } from '../../shared/products/openProduct';

export interface CatalogueItem {
  /** Product or module code, as in its page's URL. */
  key: string;
  category: Category;
  sortOrder: number;
  name: string;
  description: string;
  icon: TablerIcon;
  accent: string;
  badge: PriceBadgeKind | undefined;
  founderOnly: boolean;
  state: ProductState;
  /** Target of a click under "My Apps": the product, its page to choose a workspace, or none. */
  opens: ProductTarget | 'product-page' | null;
}

function builtInState(code: BuiltInCode, record: LinkSuggestions): ProductState {
  const product = record[code];
  if (code !== 'erp' && !product?.available) return 'coming-soon';
  return product?.linked ? 'linked' : 'unlinked';
}

/** The CRM is opened for one workspace. */
function builtInTarget(code: BuiltInCode, { crm }: LinkSuggestions): CatalogueItem['opens'] {
  if (code !== 'crm') return code;
  const [first, ...others] = crm.links ?? [];
  if (!first) return null;
  return others.length > 0 ? 'product-page' : { crm: first.tenant_id };
}

/** Sorts modules after the built-in products of their category. */
const MODULES_AFTER = 10;

/** All products that the account could use, in the order of "My Apps". */
export function buildCatalogue(record: LinkSuggestions, t: (key: TextKey) => string): CatalogueItem[] {
  const builtIn = BUILT_IN_PRODUCTS.map(
    ({ code, name, description, category, sortOrder, icon, accent }): CatalogueItem => ({
      key: code,
      category,
      sortOrder,
      name: t(name),
      description: t(description),
      icon,
      accent,
      badge: record[code]?.badge,
      founderOnly: false,
      state: builtInState(code, record),
      opens: builtInTarget(code, record),
    }),
  );
  const modules = (record.modules ?? []).map(
    (listing): CatalogueItem => ({
      key: listing.code,
      category: listing.category,
      sortOrder: listing.sort_order + MODULES_AFTER,
      name: listing.display_name,
      description: listing.description,
      icon: moduleIcon(listing.icon_key),
      accent: `var(--mantine-color-${listing.accent_color}-6)`,
      badge: listing.badge,
      founderOnly: listing.fc_status === 'founder_only',
      state: moduleState(listing),
      opens: { module: listing.code },
    }),
  );
  return [...builtIn, ...modules];
}

const searchText = ({ name, description }: CatalogueItem) => `${name} ${description}`;

/** The "All" tab: products that match the search and the filter, by category. */
export function groupCatalogue(
  items: readonly CatalogueItem[],
  { search, category }: { search: string; category: Category | 'all' },
): { category: Category; items: CatalogueItem[] }[] {
  const query = search.trim().toLowerCase();
  const found = items.filter((item) => searchText(item).toLowerCase().includes(query));
  return CATALOGUE_CATEGORIES.filter((one) => category === 'all' || category === one)
    .map((one) => ({
      category: one,
      items: found
        .filter((item) => item.category === one)
        .sort((a, b) => a.sortOrder - b.sortOrder || searchText(a).localeCompare(searchText(b))),
    }))
    .filter((group) => group.items.length > 0);
}
