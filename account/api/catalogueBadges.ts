import { withRetry } from '../../common/calls/sendOnce';
import type { PriceBadgeKind } from '../frame/accountRecord';
import { apiGet, apiPatch } from '../frame/client';

/** A product and its price badge. The optional fields describe modules; the hub knows the built-in products itself. */
export interface CatalogueBadgeItem {
  code: string;
  source: 'builtin' | 'module';
  badge: PriceBadgeKind;
  display_name?: string;
  icon_key?: string;
  accent_color?: string;
  enabled?: boolean;
  listing_state?: 'live' | 'demo' | 'coming';
}

export const listCatalogueBadges = async () =>
  (await apiGet<{ items?: CatalogueBadgeItem[] }>('/founder/badges/')).items ?? [];
export const setCatalogueBadge = withRetry((code: string, badge: PriceBadgeKind) =>
  apiPatch<{ item: CatalogueBadgeItem }>(`/founder/badges/${encodeURIComponent(code)}/`, { badge }),
);
