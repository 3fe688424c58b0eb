import type { TablerIcon } from '@tabler/icons-react';
import { isSignupProduct } from '../../api/signUp';
import type {
  CrmLink,
  CrmMatch,
  CrmTenantLink,
  LinkSuggestions,
  ModuleListing,
  PriceBadgeKind,
} from '../../frame/accountRecord';
import { absoluteAssetUrl } from '../../frame/client';
import type { TextKey } from '../../frame/i18n';
import { BUILT_IN_PRODUCTS, type BuiltInCode } from '../../shared/products/builtInProducts';
import { moduleIcon } from '../../shared/products/moduleIcons';
import { moduleState, type ProductState } from '../../shared/products/moduleState';

export interface ProductDetail {
  code: string;
  kind: BuiltInCode | 'module';
  name: string;
  description: string;
  longDescription: string;
  features: string[];
  imageUrl: string | null;
  icon: TablerIcon;
  accent: string;
  state: ProductState;
  founderOnly: boolean;
  badge: PriceBadgeKind | undefined;
  /** Whether the service found an account that can be linked. */
  hasSuggestion: boolean;
  crmLinks: readonly CrmTenantLink[];
  crmMatches: readonly CrmMatch[];
}

const lines = (text: string | undefined) =>
  (text ?? '')
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean);

const matchesOf = ({ matches, suggestion }: CrmLink) => matches ?? (suggestion ? [suggestion] : []);

/** Only Tessel can be "coming soon" here: existing CRM and consumer accounts are linked from this page. */
function builtInState(code: BuiltInCode, record: LinkSuggestions): ProductState {
  const product = record[code];
  if (product?.linked) return 'linked';
  return code === 'tessel' && product?.available === false ? 'coming-soon' : 'unlinked';
}

function moduleDetail(listing: ModuleListing): ProductDetail {
  return {
    code: listing.code,
    kind: 'module',
    name: listing.display_name,
    description: listing.description,
    longDescription: listing.long_description ?? '',
    features: lines(listing.features),
    imageUrl: listing.image_url ? absoluteAssetUrl(listing.image_url) : null,
    icon: moduleIcon(listing.icon_key),
    accent: `var(--mantine-color-${listing.accent_color}-6)`,
    state: moduleState(listing),
    founderOnly: listing.fc_status === 'founder_only',
    badge: listing.badge,
    hasSuggestion: Boolean(listing.suggestion),
    crmLinks: [],
    crmMatches: [],
  };
}

/** Data for a product's page; null if the account has no product with that code. */
export function buildProductDetail(
  code: string,
  record: LinkSuggestions,
  t: (key: TextKey) => string,
): ProductDetail | null {
  const product = BUILT_IN_PRODUCTS.find((one) => one.code === code);
  if (!product) {
    const listing = record.modules?.find((one) => one.code === code);
    return listing ? moduleDetail(listing) : null;
  }
  const isCrm = product.code === 'crm';
  const crmMatches = isCrm ? matchesOf(record.crm) : [];
  return {
    code,
    kind: product.code,
    name: t(product.name),
    description: t(product.description),
    longDescription: t(product.longDescription),
    features: lines(t(product.features)),
    imageUrl: null,
    icon: product.icon,
    accent: product.accent,
    state: builtInState(product.code, record),
    founderOnly: false,
    badge: record[product.code]?.badge,
    hasSuggestion: isCrm ? crmMatches.length > 0 : Boolean(record[product.code]?.suggestion),
    crmLinks: isCrm ? (record.crm.links ?? []) : [],
    crmMatches,
  };
}

/** What the page's main button does. */
export type ProductAction =
  | 'open'
  | 'link'
  /** Ask for a code by text message first. */
  | 'request-code'
  | 'confirm-code'
  /** Several CRM users match: one is chosen from the list. */
  | 'choose-match'
  /** No account in the product yet: create a workspace. */
  | 'set-up'
  | 'nothing-found'
  | 'coming-soon';

export function mainAction(detail: ProductDetail, codeRequested: boolean): ProductAction {
  const { kind, state, hasSuggestion, crmMatches } = detail;
  if (state === 'linked') return 'open';
  if (state !== 'unlinked') return 'coming-soon';
  if (kind === 'tessel') return 'link';
  if (!hasSuggestion) return isSignupProduct(kind) ? 'set-up' : 'nothing-found';
  if (kind === 'customer') return codeRequested ? 'confirm-code' : 'request-code';
  return crmMatches.length > 1 ? 'choose-match' : 'link';
}

export const ACTION_LABELS: Record<ProductAction, TextKey> = {
  open: 'accountHome.openProductCta',
  link: 'accountHome.linkThisAccount',
  'request-code': 'accountHome.linkThisAccount',
  'confirm-code': 'accountHome.confirmLink',
  'choose-match': 'accountHome.linkThisAccount',
  'set-up': 'signup.signUp',
  'nothing-found': 'accountHome.signInCta',
  'coming-soon': 'accountHome.signInCta',
};

/** With several workspaces the page only shows the choice between them, without the product's description. */
export const isWorkspaceChoice = ({ state, crmLinks }: ProductDetail) =>
  state === 'linked' && crmLinks.length > 1;
